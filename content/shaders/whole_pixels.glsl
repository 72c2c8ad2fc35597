// A small picture on the large screen, each of its pixels as a square.
void main() { color = textureLod(picture, uv, 0.0); }
