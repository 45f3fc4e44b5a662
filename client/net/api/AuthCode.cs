namespace Kyv;

/// <summary>The code by which the login server knows the account. It opens the account, so it is stored enciphered.</summary>
public static class AuthCode
{
    public const string authCodeKey = "auth_code";

    public static bool HasKey => Get().Length > 0;

    public static string Get() => PlayerPrefsWrapper.GetText(authCodeKey);

    /// <summary>Keeps the code that is there unless <paramref name="force"/> is given.</summary>
    public static void Set(string code, bool force)
    {
        if (!force && HasKey || string.IsNullOrEmpty(code)) return;
        PlayerPrefsWrapper.SetText(authCodeKey, code);
        Preferences.Save();
    }

    public static void Delete() => PlayerPrefsWrapper.Delete(authCodeKey);
}
