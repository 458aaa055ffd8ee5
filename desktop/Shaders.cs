namespace Lumbrel.Desktop;

/// <summary>The shaders that materials refer to as "Sprite", "Text" and so on. All colours are premultiplied.</summary>
internal static class Shaders
{
    public const string Vertex = """
        #version 330 core
        layout(location = 0) in vec2 place;
        layout(location = 1) in vec2 point;
        layout(location = 2) in vec4 color;
        uniform vec2 Window;
        out vec2 uv;
        out vec4 ink;
        void main()
        {
            gl_Position = vec4(place / Window * 2.0 - 1.0, 0.0, 1.0);
            uv = point;
            ink = color;
        }
        """;

    private const string Head = """
        #version 330 core
        in vec2 uv;
        in vec4 ink;
        out vec4 result;
        uniform sampler2D Picture;

        """;

    private const string Sprite = """
        void main() { result = texture(Picture, uv) * ink; }
        """;

    private const string Tint = """
        void main() { result = ink * texture(Picture, uv).a; }
        """;

    // A distance field: 0.5 on the outline, 0.05 more per pixel of the page towards the inside.
    private const string Text = """
        uniform vec4 Outline;
        uniform vec4 OutlineColor;
        const float PerPixel = 0.05;
        const float EmPerPixel = 1.0 / 64.0;
        void main()
        {
            vec2 step = fwidth(uv) * vec2(textureSize(Picture, 0));
            float soft = max(length(step) * 0.7071 * PerPixel * 0.5, 0.004);
            float depth = texture(Picture, uv).r;
            float inside = smoothstep(0.5 - soft, 0.5 + soft, depth);
            result = ink * inside;
            if (Outline.x > 0.0)
            {
                float edge = 0.5 - Outline.x / EmPerPixel * PerPixel;
                vec4 around = vec4(OutlineColor.rgb * OutlineColor.a, OutlineColor.a) * ink.a;
                result += around * smoothstep(edge - soft, edge + soft, depth) * (1.0 - inside);
            }
        }
        """;

    // Up to four circular waves (ParamSet0: centre x and y, amplitude, frequency; ParamSet1: 1 / radius, speed, start time, 1 if
    // active). _Now.x is the time to which the start times refer.
    private const string Ripple = """
        uniform vec4 _UVOffsAndAspectScale, _Now;
        uniform vec4 _Wave0ParamSet0, _Wave1ParamSet0, _Wave2ParamSet0, _Wave3ParamSet0;
        uniform vec4 _Wave0ParamSet1, _Wave1ParamSet1, _Wave2ParamSet1, _Wave3ParamSet1;
        vec2 wave(vec2 at, vec4 a, vec4 b)
        {
            float age = _Now.x - b.z;
            if (b.w == 0.0 || age <= 0.0)
                return vec2(0.0);
            vec2 away = (at - a.xy) * _UVOffsAndAspectScale.zw;
            float far = length(away), behind = b.y * age - far;
            if (behind <= 0.0 || far < 1e-4)
                return vec2(0.0);
            float strength = a.z * max(0.0, 1.0 - far * b.x) * exp(-3.0 * behind);
            return away / far * sin(behind * a.w) * strength;
        }
        void main()
        {
            vec2 at = vec2(uv.x, 1.0 - uv.y);
            vec2 moved = wave(at, _Wave0ParamSet0, _Wave0ParamSet1) + wave(at, _Wave1ParamSet0, _Wave1ParamSet1)
                + wave(at, _Wave2ParamSet0, _Wave2ParamSet1) + wave(at, _Wave3ParamSet0, _Wave3ParamSet1);
            result = texture(Picture, clamp(uv + vec2(moved.x, -moved.y), 0.001, 0.999)) * ink;
        }
        """;

    /// <summary>
    /// Returns the fragment shader. "Sprite", "Add" and "Copy" share one, which is also used for unknown names, so that a fault
    /// in content doesn't stop the game.
    /// </summary>
    public static string FindFragment(string name) => Head + name switch
    {
        "Tint" => Tint,
        "Text" => Text,
        "Ripple" => Ripple,
        _ => Sprite,
    };
}
