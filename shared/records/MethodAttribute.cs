namespace proto;

/// <summary>
/// Gives a method of the social server its number. The record XSendData stands for the method X, which is answered
/// with an XReceiveData; the call itself, <c>SocialsvProtoGen.Send</c>, is generated.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class MethodAttribute(int id) : Attribute
{
    public int Id => id;
}

/// <summary>The same for the methods of the login server and <c>LoginsvProtoGen.Send</c>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LoginMethodAttribute(int id) : Attribute
{
    public int Id => id;
}
