/*
 * Gives server results one number each, so that the sign tells success from failure and the
 * hundreds tell the domain. Integer division drops the rest: -1703 / 100 is -17, users, and -4201
 * / 100 is -42, items. The values are written out with gaps, so a code can join its block without
 * moving another. Similar failures, such as a user that isn't found, have separate codes in
 * several domains, so a check has to name the one that belongs to its request.
 */
namespace Game;

/// <summary>
/// Result codes of all servers. 0 and above is success; failures are negative, in blocks of a hundred by domain.
/// </summary>
public enum SvErr
{
    // General
    HelloWorld = 999,
    /// <summary>
    /// Plain success, and also the default of the type, so a result that nothing has set reads as
    /// success.
    /// </summary>
    None = 0,
    Generic = -1,
    ConnectVerErr = -2,
    ChangeDay = -3,
    RetryResponseErr = -4,
    SessionTimeout = -5,
    /// <summary>
    /// Starts a second run at -10, with -6 to -9 left out; the version codes after it are distinct
    /// from ConnectVerErr, -2.
    /// </summary>
    Maintenance = -10,
    ConnectAppVerErr = -11,
    ConnectPatchVerErr = -12,
    /// <summary>
    /// Positive, so it passes a test for 0 and above but not a comparison with None; a login that
    /// made an account is still a success.
    /// </summary>
    LoginNewAccount = 1,

    // Login results
    LoginPassword = -101,
    /// <summary>
    /// This block begins at -101 and leaves -100 without a name, while the request errors after it
    /// begin at -200.
    /// </summary>
    LoginAccount = -102,
    LoginSession = -103,
    LoginBan = -104,
    LoginDeviceChange = -105,
    LoginClVer = -106,
    LoginAuthCodeStop = -107,

    // Login request errors
    Login400Method = -200,
    /// <summary>
    /// The 400 in the name is not part of the value: this is -201, and the block of -400 belongs to
    /// registration.
    /// </summary>
    Login400Body = -201,
    Login400Os = -202,
    Login400Hash = -203,
    Login400NotCreateAccount = -204,
    Login400AuthCode = -205,

    // Login server errors
    Login500DbConnect = -300,
    Login500DbQuery = -301,
    Login500Inviteid = -302,
    Login500Cache = -303,
    Login500Account = -304,

    // Login-server registration
    Register400Method = -400,
    Register400Body = -401,
    /// <summary>
    /// Request and server errors of registration share one block, unlike those of login, so the
    /// hundreds don't tell them apart here.
    /// </summary>
    Register500DbConnect = -402,
    Register500DbQuery = -403,
    RegisterOneTimeKey = -404,
    RegisterSessionCheck = -405,
    RegisterDuplicationAuthid = -406,
    RegisterAuthcodeNotFound = -407,

    // Present box
    PresentBoxGetPresentidInvalid = -500,
    PresentBoxGetAlreadyReceived = -501,
    PresentBoxGetExpired = -502,
    PresentBoxGetUpdateFailed = -503,
    PresentBoxGetNotBegin = -504,

    // Invite ids
    InviteidInputSelf = -600,
    InviteidInsertFailed = -601,
    InviteidNotFound = -602,
    InviteidAlreadyInputed = -603,
    InviteidInputOver = -604,

    // Boards
    BbsSelectThreadZero = -700,
    BbsSelectResZero = -701,
    BbsCreateThreadFailed = -702,
    BbsCreateResFailed = -703,
    BbsDeleteThreadFailed = -704,
    BbsDeleteResFailed = -705,
    BbsCreateThreadTitleLenOver = -706,
    BbsCreateResBodyLenOver = -707,

    // Login bonus
    LoginbonusCreateFailed = -1300,
    /// <summary>
    /// No code lies between -707 and -1300, so the hundreds are labels of domains and not a running
    /// count.
    /// </summary>
    LoginbonusUpdateFailed = -1301,

    // Mail
    MailSendOverflow = -1400,
    /// <summary>
    /// An unknown recipient has this code, while the user block has UserNotExist, -1703, and
    /// searches have SearchUserNotFound, -5101.
    /// </summary>
    MailSendNotFoundUser = -1401,
    MailSendInsertRecvboxFailed = -1402,
    MailSendInsertSendboxFailed = -1403,
    MailSendToEmpty = -1404,
    MailDeleteRecvboxFailed = -1405,
    MailDeleteSendboxFailed = -1406,
    MailRecvListFailed = -1407,
    MailRecvDetailFailed = -1408,
    MailSendListFailed = -1409,
    MailSendDetailFailed = -1410,
    MailSendSubjectLenOver = -1411,
    MailSendBodyLenOver = -1412,

    // User
    UserCreateFailed = -1700,
    UserCreateNoName = -1701,
    UserCreateAlreadyExist = -1702,
    UserNotExist = -1703,
    UserCreateNameLenOver = -1704,
    /// <summary>
    /// -1705 to -1707 are left out, so the values can't be taken as an unbroken range.
    /// </summary>
    UserAlreadyAdvertisementBannerOff = -1708,
    UserPaypointLimitOver = -1709,
    UserRestrictAction = -1710,
    UserLevelOverMax = -1711,
    UserLevelNotFound = -1712,
    UserNotUnlock = -1713,
    UserNameNgString = -1714,
    UserNameChange = -1715,

    // Good-job messages
    GoodJobNotFoundUser = -1800,
    GoodJobMaxOver = -1801,
    GoodJobAlreadyExec = -1802,
    GoodJobNotMessage = -1803,
    GoodJobNotExec = -1804,
    GoodJobMessageOver = -1805,

    // Push messages
    PushConfData = -1900,
    PushNotifyData = -1901,
    PushNtfcNoneDeviceToken = -1902,
    PushNtfcNoneType = -1903,
    PushConfDataNotExist = -1904,
    PushConfDataAlreadyExist = -1905,
    PushConfDataCreateFailed = -1906,
    PushMessageInvalidEmpty = -1907,
    PushMessageInvalidToolong = -1908,
    PushMessageInvalidManyline = -1909,

    // User devices
    UserDeviceCreateFailed = -2100,
    UserDeviceAlreadyExist = -2101,
    UserDeviceNotExist = -2102,
    UserDeviceUuidAlreadyExist = -2103,

    // Gacha
    GachaNotFound = -2200,
    GachaScheduleNotFound = -2201,
    GachaLineupNotFound = -2202,
    GachaDataErr = -2203,
    GachaOutOfPeriod = -2204,
    GachaOutOfExecNum = -2205,
    GachaUserNotFound = -2206,
    GachaNotEnoughMoney = -2207,
    GachaNotEnoughPaypoint = -2208,
    GachaPlacementid = -2209,
    /// <summary>
    /// Paid points have a code apart from GachaNotEnoughPaypoint, -2208, just as GachaPayType keeps
    /// PaypointPaid apart from Paypoint.
    /// </summary>
    GachaNotEnoughPaypointPaid = -2210,
    GachaIsAlreadyTutorialFlag = -2211,

    // Platform request checks
    OpensocialHeaderError = -3000,
    OpensocialRequestFraud = -3001,
    OpensocialTimeout = -3002,
    OpensocialInvalidRequest = -3003,

    // Rooms
    RoomNotFound = -4000,
    RoomFull = -4001,
    RoomMemberFull = -4002,
    RoomJoinFailed = -4003,
    RoomSvCreateFailed = -4004,
    RoomSvHttpError = -4005,
    /// <summary>
    /// Too few points for a room is a different code from the gacha's -2208, so one test doesn't
    /// cover both.
    /// </summary>
    RoomCreateFailedNotEnoughPaypoint = -4006,
    RoomFailStartIngame = -4007,
    RoomMatchingRetry = -4008,
    RoomFailAddBot = -4009,
    /// <summary>
    /// Concerns only the making of rooms; the general Maintenance is -10, and a client that handles
    /// maintenance has to know both.
    /// </summary>
    RoomCreateFailedMaintenance = -4010,
    RoomNameNgString = -4011,
    RoomCommentNgString = -4012,
    RoomRankMatchEntryRestrict = -4013,

    // Account creation and registration
    AccountCreateCacheGet = -4100,
    AccountCreateCacheDel = -4101,
    AccountCreateNotFindGuest = -4102,
    AccountCreateDbInsert = -4103,
    AccountCreateDbUpdate = -4104,
    AccountCreateSessionSet = -4105,
    /// <summary>
    /// The registering of an account goes on in the block of its creation, so -41 as the hundreds
    /// covers two steps: -4100 to -4105 and -4106 to -4110.
    /// </summary>
    RegisterAccountCacheGet = -4106,
    RegisterAccountCacheDelete = -4107,
    RegisterAccountCacheEmpty = -4108,
    RegisterAccountDbSelect = -4109,
    RegisterAccountDbUpdate = -4110,

    // Items
    ItemNotFound = -4200,
    ItemDontHave = -4201,
    ItemNotEnough = -4202,
    ItemInvalidNum = -4203,
    ItemLimit = -4204,
    ItemUseFailed = -4205,

    // Gimmicks
    GimmickNotFound = -4300,
    ActivateTrapGimmickFailed = -4301,
    AttackGimmickFailed = -4302,
    GimmickAlreadyUsedBySelf = -4303,
    /// <summary>
    /// Kept apart from GimmickAlreadyUsedBySelf, so the player can be told who holds the gimmick.
    /// </summary>
    GimmickAlreadyUsedByAnotherPlayer = -4304,
    TryingToUseMultipleGimmicks = -4305,
    GimmickAccessDeny = -4306,

    // Facilities
    FacilityTypeNotFound = -4400,
    FacilityNotGetOperation = -4401,
    /// <summary>
    /// -4402 is left out before this one.
    /// </summary>
    FacilityNotUsePsychopassUser = -4403,

    // Enemies
    EnemyInventoryEnemyAlive = -4500,
    /// <summary>
    /// The same clash over a dead player's inventory is -5201, in a block of its own.
    /// </summary>
    EnemyInventoryOtherAccessing = -4501,
    EnemyNotControllUser = -4502,

    // Quest progress
    QuestProgressNotMatch = -4600,
    QuestEscapeStateNotMatch = -4601,

    // Friends
    FriendStateNotUpdate = -5000,
    FriendLockUser = -5001,
    FriendStateSendingRequest = -5002,
    FriendStateNotSendRequest = -5003,
    FriendStateReceivingRequest = -5004,
    FriendStateNotReceiveRequest = -5005,
    FriendStateFriendNow = -5006,
    FriendStateNotFriend = -5007,
    FriendStateCanceledRequest = -5008,

    // User search
    SearchUserInvalidInviteid = -5100,
    SearchUserNotFound = -5101,

    // Dead players' inventories
    DeadPlayerInventoryOtherAccessing = -5201,

    // Character models
    UserModelAlreadyHave = -5300,
    UserModelNotHave = -5301,
    UserModelNotFound = -5302,

    // Skills
    SkillUseFailed = -5400,
    SkillUseOutRange = -5401,

    // Missions
    MissionNotReceived = -5500,
    MissionExpired = -5501,
    MissionNotCleared = -5502,
    MissionNotFound = -5503,

    // Account hand-over
    InheritAccountType = -5600,
    InheritCodePublishDaylimit = -5601,
    InheritCodeExpired = -5602,
    InheritSelfInherit = -5603,
    InheritFailed = -5604,
    InheritCodeAlreadyUsed = -5605,
    InheritCodeNotExist = -5606,
    InheritComplete = -5607,
    /// <summary>
    /// Differs from InheritCodePublishDaylimit, -5601: that one limits the codes given out, this
    /// one the failures with them.
    /// </summary>
    InheritCodeFailLimit = -5608,

    // Ads
    AdsNotBeginnerRelief = -5700,
    AdsOverBeginnerLevel = -5701,

    // Island renovation
    RenovationMissionParamUpdateFailure = -5800,
    /// <summary>
    /// Failed updates have three codes by what was being written: the parameter here, the state at
    /// -5801 and the completion time at -5804.
    /// </summary>
    RenovationMissionStateUpdateFailure = -5801,
    RenovationIdNotFound = -5802,
    RenovationMissionStateNotIt = -5803,
    RenovationCompletionTimeUpdateFailure = -5804,
    RenovationStateNotGetReward = -5805,
    RenovationStateNotShortening = -5806,
}
