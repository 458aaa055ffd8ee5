/*
 * Links the shared vertex shader with a given fragment shader once and lists the vec4 uniforms
 * that the driver kept, so that Use can fill them by name from any material.
 */
using Silk.NET.OpenGL;
using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>A linked shader program and the material values that it reads.</summary>
internal sealed class ShaderProgram
{
    private readonly GL _gl;
    private readonly uint _id;
    private readonly int _window;
    private readonly List<(string Name, int Place)> _vectors = [];

    public ShaderProgram(GL gl, string fragment)
    {
        _gl = gl;
        _id = gl.CreateProgram();
        uint vertexPart = Compile(ShaderType.VertexShader, Shaders.Vertex), fragmentPart = Compile(ShaderType.FragmentShader, fragment);
        gl.AttachShader(_id, vertexPart);
        gl.AttachShader(_id, fragmentPart);
        gl.LinkProgram(_id);
        if (gl.GetProgram(_id, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"The graphics driver can't link a shader: {gl.GetProgramInfoLog(_id)}");
        // GL only marks an attached shader for deletion, so the program keeps both parts.
        gl.DeleteShader(vertexPart);
        gl.DeleteShader(fragmentPart);

        _window = gl.GetUniformLocation(_id, "Window");
        for (uint i = 0; i < gl.GetProgram(_id, ProgramPropertyARB.ActiveUniforms); i++)
        {
            string name = gl.GetActiveUniform(_id, i, out _, out var type);
            // For "Text" this keeps Outline and OutlineColor. Window is a vec2, and the sampler
            // Picture keeps its initial 0, which is texture unit 0.
            if (type == UniformType.FloatVec4)
                _vectors.Add((name, gl.GetUniformLocation(_id, name)));
        }
    }

    public void Use(DrawList frame, Material material)
    {
        // Uniform calls act on the program in use, so this must come first.
        _gl.UseProgram(_id);
        // The vertex shader divides by this size: with a width of 800, x = 600 becomes 0.5.
        _gl.Uniform2(_window, (float)frame.Width, (float)frame.Height);
        foreach (var (name, place) in _vectors)
            _gl.Uniform4(place, material[name]);
    }

    private uint Compile(ShaderType type, string source)
    {
        uint part = _gl.CreateShader(type);
        _gl.ShaderSource(part, source);
        _gl.CompileShader(part);
        if (_gl.GetShader(part, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException($"The graphics driver can't compile a shader: {_gl.GetShaderInfoLog(part)}");
        return part;
    }
}
