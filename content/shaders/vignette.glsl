// Darkens the picture towards its corners.
uniform float _Strength;

void main() {
    vec2 out_of_middle = (uv - 0.5) * vec2(1.0, 0.9);
    float dark = smoothstep(0.32, 0.75, length(out_of_middle));
    color.rgb *= mix(vec3(1.0), vec3(0.35, 0.3, 0.5), dark * _Strength);
}
