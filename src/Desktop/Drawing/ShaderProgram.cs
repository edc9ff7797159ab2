using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>A pair of shaders that runs on the graphics device, with its settings by name.</summary>
sealed unsafe class ShaderProgram
{
    readonly GL gl;
    readonly uint handle;
    readonly Dictionary<string, int> settings = [];

    public ShaderProgram(GL gl, string vertex, string fragment)
    {
        this.gl = gl;
        handle = gl.CreateProgram();
        uint[] parts = [Compile(ShaderType.VertexShader, vertex), Compile(ShaderType.FragmentShader, fragment)];
        foreach (var part in parts) gl.AttachShader(handle, part);
        gl.LinkProgram(handle);
        if (gl.GetProgram(handle, ProgramPropertyARB.LinkStatus) == 0) throw new InvalidOperationException(gl.GetProgramInfoLog(handle));
        foreach (var part in parts) gl.DeleteShader(part);
    }

    public void Use() => gl.UseProgram(handle);

    public void Set(string name, int value) => gl.Uniform1(Find(name), value);
    public void Set(string name, float value) => gl.Uniform1(Find(name), value);
    public void Set(string name, Vector2 value) => gl.Uniform2(Find(name), value.X, value.Y);
    public void Set(string name, Vector3 value) => gl.Uniform3(Find(name), value.X, value.Y, value.Z);
    public void Set(string name, in Matrix4x4 value)
    {
        fixed (Matrix4x4* first = &value) gl.UniformMatrix4(Find(name), 1, false, (float*)first);
    }

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values) gl.Uniform4(Find(name), (uint)values.Length, (float*)first);
    }

    int Find(string name)
    {
        if (!settings.TryGetValue(name, out var place)) settings[name] = place = gl.GetUniformLocation(handle, name);
        return place;
    }

    uint Compile(ShaderType type, string text)
    {
        var part = gl.CreateShader(type);
        gl.ShaderSource(part, "#version 330 core\n" + text);
        gl.CompileShader(part);
        if (gl.GetShader(part, ShaderParameterName.CompileStatus) == 0) throw new InvalidOperationException(gl.GetShaderInfoLog(part));
        return part;
    }
}
