using cache;

// How the player appears to others. The changed user record comes back in the diff.
namespace proto;

/// <summary>Gives a new player his first name.</summary>
[Method(69)]
public class CreateUserSendData
{
    public string name;
}

public class CreateUserReceiveData;

[Method(70)]
public class GetUserSendData;

public class GetUserReceiveData;

[Method(71)]
public class ChangeUserNameSendData
{
    [System.Text.Json.Serialization.JsonPropertyName("a")] public string name;
}

public class ChangeUserNameReceiveData;

/// <summary>The player has seen how many points expired.</summary>
[Method(72)]
public class ConfirmNoticeLostPointSendData;

public class ConfirmNoticeLostPointReceiveData;

[Method(74)]
public class UpdateCommentSendData
{
    public string comment;
}

public class UpdateCommentReceiveData;

[Method(75)]
public class SetUserModelSendData
{
    public int modelid;
}

public class SetUserModelReceiveData;

[Method(76)]
public class SwapCapsuleSendData
{
    public int[] capsuleids; // in the order of the slots
}

public class SwapCapsuleReceiveData;

/// <summary>Sells the capsule of a slot.</summary>
[Method(77)]
public class RemoveCapsuleSendData
{
    public int slot;
}

public class RemoveCapsuleReceiveData
{
    public RewardCommon[] rewards;
}

[Method(78)]
public class SetTitleSendData
{
    public int titleid;
}

public class SetTitleReceiveData;

[Method(79)]
public class EndTutorialSendData
{
    public UserTutorialType type;
}

public class EndTutorialReceiveData
{
    public RewardCommon[] rewards;
}
