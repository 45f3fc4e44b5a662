/*
 * Numbers what players are given or pay with, where it came from, and how presents, gacha and
 * bonuses run; several lists share names but not numbers, so values pass between them by name and
 * not by a plain cast.
 */
namespace Game;

public enum RewardType
{
    None = 0,
    AdvertisementBannerOff = 1,
    Paypoint = 2,
    PaidPaypoint = 3,
    Money = 4,
    CharModel = 5,
    Item = 6,
    Capsule = 7,
    UserExp = 8,
    UserStat = 9,
    Title = 10,
}

public enum ContentType
{
    None = 0,
    Admcmd = 1,
    Gmtool = 2,
    /// <summary>
    /// 3 is left out, so the values have to stay written out: counting up from Gmtool would make
    /// this 3.
    /// </summary>
    PresentBox = 4,
    Ads = 5,
    LoginBonus = 6,
    IngameStart = 7,
    IngameResult = 8,
    Levelup = 9,
    CreateAccount = 10,
    Gacha = 11,
    Mission = 12,
    Post = 13,
    RemoveCapsule = 14,
    Ranking2Weekly = 15,
    Tutorial = 16,
    Renovation = 17,
}

public enum PaypointState { CanUse, AllUsed, LimitOver }

public enum Rarity { None, Normal, Rare, SuperRare, SizeofRarity }

public enum PresentBoxState { NotYet, Already, LimitOver, MoveFailed }

/// <summary>
/// Shares most names with ContentType under other numbers: Gacha is 11 there and 8 here, so a cast
/// would turn it into Ranking2Weekly.
/// </summary>
public enum PresentBoxReason
{
    None = 0,
    System = 1,
    Admcmd = 2,
    Ads = 3,
    LoginBonus = 5,
    Levelup = 6,
    IngameResult = 7,
    Gacha = 8,
    Mission = 9,
    Post = 10,
    Ranking2Weekly = 11,
    Tutorial = 12,
    Renovation = 13,
}

public enum SystemPresentBoxToType { All, AlreadyUser, NewUser, SizeofSystemPresentBoxToType }

/// <summary>What a received present was. Numbered one below the <see cref="RewardType"/> of the same name.</summary>
public enum PresentBoxReceiveRewardType
{
    None = 0,
    /// <summary>
    /// RewardType.Paypoint is 2, and 2 - 1 = 1. AdvertisementBannerOff, 1 there, has no member here
    /// and would come out as 0, None.
    /// </summary>
    Paypoint = 1,
    PaidPaypoint = 2,
    Money = 3,
    CharModel = 4,
    Item = 5,
    Capsule = 6,
    UserExp = 7,
    UserStat = 8,
    Title = 9,
    /// <summary>
    /// Has no RewardType behind it: the last one there, Title, is 10 and becomes 9.
    /// </summary>
    Etc = 10,
    SizeofPresentBoxReceiveRewardType = 11,
}

public enum GachaPayType { None, Paypoint, Money, PaypointPaid }

public enum GachaBonusType { None, Card, Item, Point }

public enum GachaBonusSendType { None, Direct, PresentBox }

public enum LoginBonusType { Loop, Once }

public enum PostType { Review, Sns }

public enum PostDisplayCondition { Once, OnceDay }
