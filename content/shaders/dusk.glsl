// Lays the dusk over pictures that are lit as by day.
void main() { color = vec4(0.06, 0.04, 0.24, 1.0) * 0.45; }
