namespace Game;

/// <summary>
/// Makes the class the base of the handlers of a family: the generator gives it an <c>OnRecv…</c> for each packet. One that returns false
/// leaves the packet queued.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class HandlerOfAttribute(Type family) : Attribute
{
    public Type Family => family;
}

[HandlerOf(typeof(ActionsvMsgPackGen))] public partial class ActionsvMsgPackHandlerGen;
[HandlerOf(typeof(ActionsvUserMsgPackGen))] public partial class ActionsvUserMsgPackHandlerGen;
[HandlerOf(typeof(CommonMsgPackGen))] public partial class CommonMsgPackHandlerGen;
[HandlerOf(typeof(EnemyMsgPackGen))] public partial class EnemyMsgPackHandlerGen;
[HandlerOf(typeof(FacilityMsgPackGen))] public partial class FacilityMsgPackHandlerGen;
[HandlerOf(typeof(FieldMsgPackGen))] public partial class FieldMsgPackHandlerGen;
[HandlerOf(typeof(IngameMsgPackGen))] public partial class IngameMsgPackHandlerGen;
[HandlerOf(typeof(PlayerMsgPackGen))] public partial class PlayerMsgPackHandlerGen;
[HandlerOf(typeof(VoicechatMsgPackGen))] public partial class VoicechatMsgPackHandlerGen;
