// Banks of fog that lie in the world and drift.
uniform float _Multiply;

float Clouds(vec2 place) {
    ivec2 corner = ivec2(floor(place));
    vec2 within = smoothstep(0.0, 1.0, fract(place));
    return mix(mix(Chance(corner), Chance(corner + ivec2(1, 0)), within.x),
               mix(Chance(corner + ivec2(0, 1)), Chance(corner + 1), within.x), within.y);
}

void main() {
    vec2 place = world / vec2(390.0, 165.0);
    float banks = 0.65 * Clouds(place + vec2(time * 0.03, 0.0)) + 0.35 * Clouds(place * 2.3 - vec2(time * 0.05, 0.0));
    float thickness = floor((0.2 + 0.6 * banks) * _Multiply * 32.0) / 32.0 * 0.8;
    color = vec4(vec3(0.8, 0.83, 0.9) * min(ambient.rgb, 1.0), 1.0) * thickness;
}
