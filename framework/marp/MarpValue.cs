namespace Quoll;

/// <summary>
/// What a script counts with. A text of the script stays where it stands there, and a variable of the host is read and
/// written through the interpreter when its value is needed.
/// </summary>
public struct MarpValue
{
    private Fp _x, _y, _z;
    private object _obj;
    private Type _type;

    public MarpValue(Fp number) => SetupNumber(number);

    /// <summary>A part of the script; the end does not belong to it.</summary>
    public MarpValue(Fp start, Fp end)
    {
        _type = Type.StringSegment;
        _x = start;
        _z = end;
    }

    public MarpValue(string text) => (_type, _obj) = (Type.StringObject, text);
    public MarpValue(Type type, int index) => SetVariable(type, index);
    public MarpValue(Fp x, Fp y, Fp z) => SetupVector3(x, y, z);

    public enum Type : byte { None, Error, Number, Vector3, StringSegment, StringObject, FlagVariable, NumberVariable, ValueVariable }

    public readonly Type type => _type;
    public readonly bool isValid => _type > Type.Error;
    public readonly bool isNone => _type == Type.None;
    public readonly bool isError => _type == Type.Error;

    public Fp x { readonly get => _x; set => _x = value; }
    public Fp y { readonly get => _y; set => _y = value; }

    /// <summary>Of an error its code.</summary>
    public Fp z { readonly get => _z; set => _z = value; }

    public int start { readonly get => _x.ToInt(); set => _x = (Fp)value; }
    public int end { readonly get => _z.ToInt(); set => _z = (Fp)value; }

    public static MarpValue Error(int error_code) => new() { _type = Type.Error, _z = (Fp)error_code };

    /// <summary>Empties the value; its numbers stay.</summary>
    public void Clear() => (_type, _obj) = (Type.None, null);

    public void SetupNumber(Fp v)
    {
        _type = Type.Number;
        _x = v;
        _obj = null;
    }

    public void SetupVector3(Fp x, Fp y, Fp z)
    {
        _type = Type.Vector3;
        _x = x;
        _y = y;
        _z = z;
        _obj = null;
    }

    public void SetVariable(Type type, int index)
    {
        _type = type;
        _x = (Fp)index;
        _obj = null;
    }

    /// <summary>Stores a whole value in a variable that can hold one; any other value stays as it is.</summary>
    public readonly void SetValue(ref MarpValue value, ref Marp marp)
    {
        if (_type == Type.ValueVariable) marp.SetValueVariable(start, ref value);
    }

    public void SetNumber(Fp v, ref Marp marp)
    {
        switch (_type)
        {
            case Type.Number:
                _x = v;
                break;
            case Type.Vector3:
                _x = _y = _z = v;
                break;
            case Type.StringSegment or Type.StringObject:
                SetupNumber(v);
                break;
            case Type.FlagVariable:
                marp.SetFlagVariable(start, v > Fp.Half);
                break;
            case Type.NumberVariable:
                marp.SetNumberVariable(start, v);
                break;
            case Type.ValueVariable:
                var number = new MarpValue(v);
                SetValue(ref number, ref marp);
                break;
        }
    }

    public readonly Fp GetNumber(ref Marp marp)
    {
        switch (_type)
        {
            case Type.Number: return _x;
            case Type.Error: return Fp.MinValue;
            case Type.StringObject: return FpUtility.ToFp((string)_obj, 0, 0, 0);
            case Type.FlagVariable: return marp.GetFlagVariable(start) ? Fp.One : Fp.Zero;
            case Type.NumberVariable: return marp.GetNumberVariable(start);
            case Type.ValueVariable: return Read(ref marp, out var held) ? held.GetNumber(ref marp) : Fp.MinValue;
            case Type.StringSegment:
                GetString(ref Temporary.asciiString, ref marp);
                return Temporary.asciiString.ToFp(0, 0, 0);
            default: return Fp.Zero;
        }
    }

    /// <summary>The first 64 characters of a text. Nothing else has any.</summary>
    public readonly void GetString(ref AsciiString str, ref Marp marp)
    {
        str.Clear();
        if (_type == Type.ValueVariable && Read(ref marp, out var held)) held.GetString(ref str, ref marp);
        if (_type != Type.StringSegment) return;
        var (from, to) = Within(ref marp);
        for (int i = from; i < to && str.length < AsciiString.Capacity; i++) str.Append(marp.context.code.GetByte(i));
    }

    /// <summary>A text whole, and a number as text.</summary>
    public readonly string GetStringObject(ref Marp marp)
    {
        switch (_type)
        {
            case Type.None: return "";
            case Type.StringObject: return (string)_obj;
            case Type.Number or Type.FlagVariable or Type.NumberVariable: return GetNumber(ref marp).ToString();
            case Type.StringSegment:
                var text = Temporary.GetStringBuilder();
                var (from, to) = Within(ref marp);
                for (int i = from; i < to; i++) text.Append(marp.context.code[i]);
                return Temporary.ToStringAndRelease(ref text);
            default:
                GetString(ref Temporary.asciiString, ref marp);
                return Temporary.asciiString.ToString();
        }
    }

    public readonly Fp GetSqrLength(ref Marp marp) => _type switch
    {
        Type.Vector3 => _x * _x + _y * _y + _z * _z,
        Type.ValueVariable when Read(ref marp, out var held) => held.GetSqrLength(ref marp),
        _ => Fp.Zero,
    };

    /// <summary>A single number gives all three parts.</summary>
    public readonly void GetVector3(out Fp x, out Fp y, out Fp z, ref Marp marp)
    {
        if (_type == Type.Vector3) (x, y, z) = (_x, _y, _z);
        else if (_type == Type.ValueVariable && Read(ref marp, out var held)) held.GetVector3(out x, out y, out z, ref marp);
        else x = y = z = GetNumber(ref marp);
    }

    /// <summary>Puts the number of a flag or number variable, or of an error, in its place.</summary>
    public void SetPrimitive(ref Marp marp)
    {
        if (_type is Type.Error or Type.FlagVariable or Type.NumberVariable) SetupNumber(GetNumber(ref marp));
    }

    // A variable that holds another one is not followed further: the two could hold each other.
    private readonly bool Read(ref Marp marp, out MarpValue held)
    {
        marp.GetValueVariable(start, out held);
        return held._type != Type.ValueVariable;
    }

    // A variable may hold a value of an earlier script, whose bounds lie outside of this one.
    private readonly (int From, int To) Within(ref Marp marp) => (int.Max(start, 0), int.Min(end, marp.context.code.length));
}
