/*
 * Builds, caches and feeds the linked programs of a shader. Of looks in the shader's Programs
 * under a key of keywords, skin and shadow; on a miss the constructor puts the source text
 * together, compiles and links it, and lists the uniforms that are set by property. The setters
 * write into whichever program is current, so Use must come before them. Single values are
 * remembered per uniform, and unchanged ones are not sent again.
 */
using System.Text;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>One variant of a shader on the graphics card, and the values it was given last.</summary>
internal sealed unsafe class GpuProgram
{
    private struct Uniform
    {
        /// <summary>
        /// Unit is -1 for all but samplers. Length is the number of array elements, 1 for a plain
        /// uniform.
        /// </summary>
        public int Id, Location, Unit, Length;
        public UniformType Type;
        public Vector4 Default, Last;
    }

    private const int SkinnedBit = 1, ShadowBit = 2;

    private readonly uint id;
    /// <summary>
    /// Only the uniforms that SetValues fills; placement, bones and the shadow map are left out.
    /// </summary>
    private readonly Uniform[] uniforms = [];
    /// <summary>
    /// A location of -1 means the linked program does not use that uniform, and OpenGL ignores
    /// values sent there.
    /// </summary>
    private readonly int placement = -1, bones = -1;

    /// <summary>The variant for a material; meshes with skin and the shadow map need their own.</summary>
    public static GpuProgram Of(Shader shader, int keywordBits, bool skinned, bool shadow)
    {
        int key = KeyOf(keywordBits, skinned, shadow);
        if (!shader.Programs.TryGetValue(key, out var program))
            shader.Programs[key] = program = new GpuProgram(shader, keywordBits, skinned, shadow);
        return program;
    }

    /// <summary>
    /// Tells whether Of would find the variant ready, without compiling it.
    /// </summary>
    public static bool IsKnown(Shader shader, int keywordBits, bool skinned, bool shadow) =>
        shader.Programs.ContainsKey(KeyOf(keywordBits, skinned, shadow));

    private GpuProgram(Shader shader, int keywordBits, bool skinned, bool shadow)
    {
        var gl = Gpu.GL;
        var head = new StringBuilder("#version 330 core\n");
        if (skinned) head.Append("#define SKINNED\n");
        // Bit i turns on Keywords[i]: with keywordBits 5, binary 101, the first and the third are
        // defined.
        for (int i = 0; i < shader.Keywords.Length; i++)
            if ((keywordBits & 1 << i) != 0) head.Append($"#define {shader.Keywords[i]}\n");
        head.Append(ShaderText.Common);
        string fragment = shadow ? "void main() {}" : head + "#line 1\n" + shader.Fragment;
        if (shadow) fragment = "#version 330 core\n" + fragment;
        id = Link(head + ShaderText.VertexOnly + "#line 1\n" + shader.Vertex, fragment, out string problem);
        if (problem.Length > 0)
        {
            Log.Error($"The shader \"{shader.Name}\" does not work and draws pink:\n{problem.TrimEnd()}", shader);
            id = Link(head + ShaderText.VertexOnly + ShaderText.PlainVertex,
                "#version 330 core\nout vec4 result; void main() { result = vec4(1, 0, 1, 1); }", out _);
        }

        // Uniform1 below and in FindUniforms acts on the current program, so this one has to be
        // current first.
        Gpu.UseProgram(id);
        placement = gl.GetUniformLocation(id, "objectToWorld");
        bones = gl.GetUniformLocation(id, "bones");
        int shadowMap = gl.GetUniformLocation(id, "shadowMap");
        if (shadowMap >= 0) gl.Uniform1(shadowMap, Gpu.ShadowUnit);
        uint frame = gl.GetUniformBlockIndex(id, "Frame");
        // A program without the block gives uint.MaxValue, OpenGL's invalid index. The others read
        // it from binding point 0.
        if (frame != uint.MaxValue) gl.UniformBlockBinding(id, frame, 0);
        // Must follow the lookups of placement and bones, whose locations it compares in order to
        // skip them.
        uniforms = FindUniforms(shader);
    }

    public void Use() => Gpu.UseProgram(id);

    public void SetPlacement(in Matrix4x4 matrix)
    {
        // No transposing: Matrix4x4 keeps its translation in the last four floats, which is where
        // OpenGL, reading column by column, looks for it.
        fixed (Matrix4x4* m = &matrix) Gpu.GL.UniformMatrix4(placement, 1, false, (float*)m);
    }

    public void SetBones(ReadOnlySpan<Matrix4x4> matrices)
    {
        fixed (Matrix4x4* m = matrices) Gpu.GL.UniformMatrix4(bones, (uint)matrices.Length, false, (float*)m);
    }

    /// <summary>Gives the properties their values: the renderer's, else the material's, else those set for all.</summary>
    public void SetValues(PropertyBlock? own, PropertyBlock material)
    {
        for (int i = 0; i < uniforms.Length; i++)
        {
            // By reference, so that Last is kept in the array and not in a copy.
            ref var uniform = ref uniforms[i];
            // The first block that has the property wins, and the later ones are not asked.
            bool found = own is not null && own.TryGet(uniform.Id, out var value)
                || material.TryGet(uniform.Id, out value) || Shader.Globals.TryGet(uniform.Id, out value);
            // The sampler itself holds just its unit number, set once in FindUniforms; what
            // changes between draws is the texture bound to that unit. Arrays in the next branch
            // are sent without comparing.
            if (uniform.Unit >= 0) Gpu.BindTexture(uniform.Unit, GpuTexture.IdOf(value.Texture));
            else if (value.Numbers is { Length: > 0 } numbers) SetNumbers(uniform, numbers);
            else
            {
                // Setting a uniform costs far more than comparing it first.
                var number = found ? value.Number : uniform.Default;
                if (number == uniform.Last) continue;
                uniform.Last = number;
                SetNumber(uniform, number);
            }
        }
    }

    public void Delete()
    {
        if (Gpu.IsOpen) Gpu.GL.DeleteProgram(id);
    }

    private Uniform[] FindUniforms(Shader shader)
    {
        var gl = Gpu.GL;
        var found = new List<Uniform>();
        int units = 0;
        gl.GetProgram(id, ProgramPropertyARB.ActiveUniforms, out int count);
        for (uint i = 0; i < count; i++)
        {
            // OpenGL reports an array as "name[0]", while properties go by the bare name.
            string name = gl.GetActiveUniform(id, i, out int length, out UniformType type).Replace("[0]", "");
            int location = gl.GetUniformLocation(id, name);
            // Members of a uniform block have no location of their own and give -1.
            if (location < 0 || location == placement || location == bones || name == "shadowMap") continue;
            int property = PropertyId.Of(name);
            // NaN equals nothing, not even itself, so the first comparison with Last in SetValues
            // fails and the first value is sent.
            var uniform = new Uniform
            {
                Id = property, Location = location, Type = type, Length = length, Unit = -1,
                Default = shader.DefaultOf(property), Last = new Vector4(float.NaN),
            };
            if (type == UniformType.Sampler2D)
            {
                // Units are counted from 0 in the order the samplers are reported, separately for
                // each program.
                uniform.Unit = units++;
                gl.Uniform1(location, uniform.Unit);
            }
            found.Add(uniform);
        }
        return [.. found];
    }

    /// <summary>
    /// Takes as many components as the type has. Int and Bool cut off the fraction, so 2.9 becomes
    /// 2; types not listed are ignored.
    /// </summary>
    private static void SetNumber(in Uniform uniform, Vector4 v)
    {
        var gl = Gpu.GL;
        switch (uniform.Type)
        {
            case UniformType.Float: gl.Uniform1(uniform.Location, v.X); break;
            case UniformType.FloatVec2: gl.Uniform2(uniform.Location, v.X, v.Y); break;
            case UniformType.FloatVec3: gl.Uniform3(uniform.Location, v.X, v.Y, v.Z); break;
            case UniformType.FloatVec4: gl.Uniform4(uniform.Location, v); break;
            case UniformType.Int or UniformType.Bool: gl.Uniform1(uniform.Location, (int)v.X); break;
        }
    }

    private static void SetNumbers(in Uniform uniform, float[] numbers)
    {
        var gl = Gpu.GL;
        fixed (float* first = numbers)
        {
            switch (uniform.Type)
            {
                case UniformType.Float: gl.Uniform1(uniform.Location, Fit(uniform, numbers, 1), first); break;
                case UniformType.FloatVec2: gl.Uniform2(uniform.Location, Fit(uniform, numbers, 2), first); break;
                case UniformType.FloatVec3: gl.Uniform3(uniform.Location, Fit(uniform, numbers, 3), first); break;
                case UniformType.FloatVec4: gl.Uniform4(uniform.Location, Fit(uniform, numbers, 4), first); break;
                case UniformType.FloatMat4: gl.UniformMatrix4(uniform.Location, Fit(uniform, numbers, 16), false, first); break;
            }
        }
    }

    /// <summary>
    /// Whole elements to send, limited by both sides: 20 floats for a vec4 array of 8 give min(8,
    /// 20 / 4) = 5, and the last three elements keep their values.
    /// </summary>
    private static uint Fit(in Uniform uniform, float[] numbers, int each) => (uint)Math.Min(uniform.Length, numbers.Length / each);

    /// <summary>
    /// Keywords 5 with skin and without shadow give 5 &lt;&lt; 2 | 1 = 21.
    /// </summary>
    private static int KeyOf(int keywordBits, bool skinned, bool shadow) =>
        keywordBits << 2 | (skinned ? SkinnedBit : 0) | (shadow ? ShadowBit : 0);

    /// <summary>
    /// Returns a program even on failure; an empty problem is the sign of success. Linking is tried
    /// only if both stages compiled.
    /// </summary>
    private static uint Link(string vertex, string fragment, out string problem)
    {
        var gl = Gpu.GL;
        uint program = gl.CreateProgram();
        uint v = Compile(ShaderType.VertexShader, vertex, out problem), f = Compile(ShaderType.FragmentShader, fragment, out string other);
        problem += other;
        gl.AttachShader(program, v);
        gl.AttachShader(program, f);
        if (problem.Length == 0)
        {
            gl.LinkProgram(program);
            gl.GetProgram(program, ProgramPropertyARB.LinkStatus, out int linked);
            // The added space keeps problem from being empty when the driver gives no log; Compile
            // does the same.
            if (linked == 0) problem = gl.GetProgramInfoLog(program) + " ";
        }
        // An attached shader is only marked here, and goes when its program is deleted.
        gl.DeleteShader(v);
        gl.DeleteShader(f);
        return program;
    }

    private static uint Compile(ShaderType type, string text, out string problem)
    {
        var gl = Gpu.GL;
        uint shader = gl.CreateShader(type);
        gl.ShaderSource(shader, text);
        gl.CompileShader(shader);
        gl.GetShader(shader, ShaderParameterName.CompileStatus, out int compiled);
        problem = compiled != 0 ? "" : $"{type}: {gl.GetShaderInfoLog(shader)} ";
        return shader;
    }
}
