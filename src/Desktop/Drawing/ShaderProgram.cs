/*
 * Compiles GLSL programs on demand and feeds them uniform values. The constructor only queues a
 * program under its GL object. PrepareNext works through that queue ahead of time, and Use
 * compiles a program that is still waiting; both go through Prepare, which sets the handle from
 * zero. Set writes to whichever program OpenGL is using, so Use must come first.
 */
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>A vertex shader and a fragment shader. <see cref="PrepareNext"/> or the first <see cref="Use"/> compiles them.</summary>
sealed unsafe class ShaderProgram
{
    /// <summary>
    /// Keys are held weakly, so a GL object can be collected with its queue although the queued
    /// programs refer back to it.
    /// </summary>
    static readonly ConditionalWeakTable<GL, Queue<ShaderProgram>> unprepared = [];

    readonly GL gl;
    readonly string vertex, fragment;
    readonly Dictionary<string, int> settings = [];
    uint handle;

    public ShaderProgram(GL gl, string vertex, string fragment)
    {
        this.gl = gl;
        this.vertex = vertex;
        this.fragment = fragment;
        unprepared.GetOrCreateValue(gl).Enqueue(this);
    }

    /// <summary>Compiles one program before its first use. Returns false when none is left.</summary>
    public static bool PrepareNext(GL gl)
    {
        var rest = unprepared.GetOrCreateValue(gl);
        while (rest.TryDequeue(out var next))
        {
            // Use compiles without touching the queue, so a program that is already prepared can
            // still turn up here.
            if (next.handle != 0) continue;
            next.Prepare();
            return true;
        }
        return false;
    }

    /// <summary>Makes OpenGL draw with this program from now on. Call this before <c>Set</c>.</summary>
    public void Use()
    {
        if (handle == 0) Prepare();
        gl.UseProgram(handle);
    }

    public void Set(string name, int value) => gl.Uniform1(Find(name), value);
    public void Set(string name, float value) => gl.Uniform1(Find(name), value);
    public void Set(string name, Vector2 value) => gl.Uniform2(Find(name), value.X, value.Y);
    public void Set(string name, Vector3 value) => gl.Uniform3(Find(name), value.X, value.Y, value.Z);
    public void Set(string name, Color value) => gl.Uniform3(Find(name), value.R, value.G, value.B);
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
        // A name that the linked program lacks gives -1, which is cached as well and which OpenGL
        // ignores in uniform calls.
        if (!settings.TryGetValue(name, out var place)) settings[name] = place = gl.GetUniformLocation(handle, name);
        return place;
    }

    void Prepare()
    {
        handle = gl.CreateProgram();
        uint[] parts = [Compile(ShaderType.VertexShader, vertex), Compile(ShaderType.FragmentShader, fragment)];
        foreach (var part in parts) gl.AttachShader(handle, part);
        gl.LinkProgram(handle);
        if (gl.GetProgram(handle, ProgramPropertyARB.LinkStatus) == 0) throw new InvalidOperationException(gl.GetProgramInfoLog(handle));
        // OpenGL keeps an attached shader until its program is deleted, so this only gives up our
        // own hold on it.
        foreach (var part in parts) gl.DeleteShader(part);
    }

    uint Compile(ShaderType type, string text)
    {
        var part = gl.CreateShader(type);
        // GLSL wants the version line first, so the texts must not bring their own. Line numbers
        // in compile errors are one higher than in the text.
        gl.ShaderSource(part, "#version 330 core\n" + text);
        gl.CompileShader(part);
        if (gl.GetShader(part, ShaderParameterName.CompileStatus) == 0) throw new InvalidOperationException(gl.GetShaderInfoLog(part));
        return part;
    }
}
