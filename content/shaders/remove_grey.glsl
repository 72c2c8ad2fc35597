// The veil over all that can't be removed.
void main() { color = vec4(0.13, 0.12, 0.17, 1.0) * 0.6; }
