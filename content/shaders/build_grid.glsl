// The cells of the zone in which the player builds. A pixel of the texture is a cell: 0 outside, 0.5 free,
// 1 busy, and 0.01 less for each totem that reaches it.
uniform sampler2D _MainTex3;
uniform float _Scale;  // how many cells are shown
uniform float _Shift;  // the first of them
uniform vec4 _AmbientColor;

float Cell(vec2 place) { return texelFetch(_MainTex3, ivec2(place), 0).r; }

void main() {
    vec2 place = vec2(1.0 - uv.x, uv.y) * _Scale + _Shift;
    float value = Cell(place);
    if (value < 0.1) discard;
    bool busy = value > 0.75;
    bool near_totem = (busy ? 1.0 : 0.5) - value > 0.004;

    // A line between cells, and a bright one around the zone.
    vec2 within = fract(place);
    bool line = min(within.x, within.y) < 2.0 / 32.0;
    vec2 out_of_cell = step(29.0 / 32.0, within) - step(within, vec2(3.0 / 32.0));
    bool border = Cell(place + vec2(out_of_cell.x, 0.0)) < 0.1 || Cell(place + vec2(0.0, out_of_cell.y)) < 0.1;

    vec3 paint = busy ? vec3(0.85, 0.25, 0.22) : near_totem ? vec3(0.45, 0.65, 1.0) : vec3(0.96, 0.89, 0.67);
    float strength = (busy || near_totem ? 0.3 : 0.04) + (line ? 0.2 : 0.0);
    if (border) {
        paint = vec3(0.98, 0.83, 0.41);
        strength = 0.85;
    }
    // Dimmer at night, but never lost in it.
    vec3 light = mix(vec3(1.0), min(_AmbientColor.rgb * _AmbientColor.a, 1.0), 0.4);
    color = vec4(paint * light * strength, strength);
}
