using System.Globalization;
using System.Linq;

namespace Game;

/// <summary>The account and the settings of the player on this device. The store sees names and values only enciphered.</summary>
public static class PlayerPrefsWrapper
{
    public const string uuidKey = "account/uuid";
    public const string preUuidKey = "account/pre_uuid"; // until the first log-in
    public const string supportidKey = "account/support_id";
    public const string userNameKey = "account/name";
    public const string tutorialPlayerKey = "account/tutorial_player";
    public const string pushToken = "account/push_token";
    public const string payPointNotifiedDate = "account/pay_point_notified_date";
    public const string bgmVolume = "account/bgm_volume3";
    public const string seVolume = "account/se_volume3";
    public const string tosKey = "account/TermsOfService";
    public const string privacyPolicyKey = "account/PrivacyPolicy";
    public const string invitation = "friends/invitation";
    public const string gotAvater = "account/got_avater_";

    public const float DefaultVolume = 0.5f;

    /// <summary>What the player has decided once for all games on this device.</summary>
    private static readonly string[] decisions = [tosKey, privacyPolicyKey, bgmVolume, seVolume];

    public static string GetUuid() => GetText(uuidKey);
    public static string GetPreUuid() => GetText(preUuidKey);
    public static string GetPushToken() => GetText(pushToken);
    public static string GetSupportID() => GetText(supportidKey);

    /// <summary>The name of the player on this device; empty until he has been home.</summary>
    public static string GetUserName() => GetText(userNameKey);

    /// <summary>The support id of the player who has last come to the end of the tutorial, or left it, on this device.</summary>
    public static string GetTutorialPlayer() => GetText(tutorialPlayerKey);

    public static string GetPayPointNotifiedDate() => GetText(payPointNotifiedDate);
    public static float GetMasterVolume() => 1;
    public static float GetBgmVolume() => GetVolume(bgmVolume);
    public static float GetSeVolume() => GetVolume(seVolume);
    public static Version GetTosVersion() => GetVersion(tosKey);
    public static Version GetPrivacyPolicyVersion() => GetVersion(privacyPolicyKey);

    /// <summary>The one by which the player has last joined a friend's game.</summary>
    public static string GetInvitation() => GetText(invitation);

    /// <summary>True until the character is marked as received.</summary>
    public static bool GetNewAvaterFlag(int characterId) => GetText(gotAvater + characterId).Length == 0;

    /// <summary>
    /// Somebody's account lies here, but other keys enciphered it. A cloud that keeps the files of two computers alike, one by one, brings
    /// the keys of one player and the account of the other.
    /// </summary>
    public static bool IsLocked => !Kyv.AuthCode.HasKey && Preferences.Keys.Any(static key => AES2.DecryptRJ256(key).Contains('\uFFFD'));

    /// <summary>Forgets the account and makes the id for a new one.</summary>
    public static void InitUUID(out string uuid)
    {
        DeleteUUID();
        uuid = Guid.NewGuid().ToString();
        SetText(preUuidKey, uuid);
    }

    /// <summary>Makes the provisional id the account's own; false when there is one already.</summary>
    public static bool RegisterUUID()
    {
        if (GetUuid().Length > 0) return false;
        ForceUpdateUUID(GetPreUuid());
        Preferences.Save();
        return true;
    }

    public static void ForceUpdateUUID(string uuid)
    {
        SetText(uuidKey, uuid);
        Delete(preUuidKey);
    }

    public static void DeleteUUID()
    {
        Delete(preUuidKey);
        Delete(uuidKey);
        Delete(pushToken);
        Delete(supportidKey);
        Delete(userNameKey);
    }

    public static void InitGame(out string uuid)
    {
        Kyv.AuthCode.Delete();
        InitUUID(out uuid);
    }

    public static void DeleteGame()
    {
        DeleteUUID();
        Kyv.AuthCode.Delete();
    }

    /// <summary>What another game need not ask the player again.</summary>
    public static System.Collections.Generic.Dictionary<string, string> Pack()
    {
        var known = new System.Collections.Generic.Dictionary<string, string>();
        foreach (string key in decisions) known[key] = GetText(key);
        return known;
    }

    /// <summary>Takes over what the player has brought along, unless he has decided otherwise in this game. Of terms the newer ones count.</summary>
    public static void Unpack(System.Collections.Generic.Dictionary<string, string> known)
    {
        foreach (var (key, value) in known)
            if (value != "" && (GetText(key) == "" || key is tosKey or privacyPolicyKey && ToVersion(value) > GetVersion(key))) SetText(key, value);
    }

    public static void RegisterPushToken(string token) => Register(pushToken, token);
    public static void RegisterSupportID(string id) => Register(supportidKey, id);
    public static void RegisterTutorialPlayer(string supportId) => Register(tutorialPlayerKey, supportId);
    public static void RegisterUserName(string name) => Register(userNameKey, name);
    public static void RegisterInvitation(string text) => Register(invitation, text);
    public static void RegisterBgmVolume(float volume) => Register(bgmVolume, volume.ToString(CultureInfo.InvariantCulture));
    public static void RegisterSeVolume(float volume) => Register(seVolume, volume.ToString(CultureInfo.InvariantCulture));
    public static void RegisterTosVersion(Version version) => Register(tosKey, version.ToString());
    public static void RegisterPrivacyPolicyVersion(Version version) => Register(privacyPolicyKey, version.ToString());
    public static void RegisterPayPointNotifiedDate(DateTime date) => Register(payPointNotifiedDate, date.ToString(CultureInfo.InvariantCulture));
    public static void RegisterGotAvater(int characterId) => Register(gotAvater + characterId, "1");
    public static void ResetGotAvater(int characterId) => Register(gotAvater + characterId, "");

    /// <summary>Empty when there is no value, or when it can't be deciphered.</summary>
    internal static string GetText(string key) => AES2.DecryptRJ256(Preferences.Get(AES2.EncryptRJ256(key)));

    internal static void SetText(string key, string value) => Preferences.Set(AES2.EncryptRJ256(key), AES2.EncryptRJ256(value ?? ""));

    internal static void Delete(string key) => Preferences.Delete(AES2.EncryptRJ256(key));

    private static void Register(string key, string value)
    {
        SetText(key, value);
        Preferences.Save();
    }

    private static float GetVolume(string key) =>
        float.TryParse(GetText(key), CultureInfo.InvariantCulture, out float volume) && float.IsFinite(volume) ? volume : DefaultVolume;

    private static Version GetVersion(string key) => ToVersion(GetText(key));
    private static Version ToVersion(string text) => Version.TryParse(text, out var version) ? version : new Version(0, 0, 0);
}
