/*
 * Checks the cipher for texts and the preferences that the game keeps on the device: the account's
 * id, its code, volumes and agreements. The tests write through PlayerPrefsWrapper and AuthCode
 * and read back through them, except for one that opens the stored file itself to see that it
 * gives nothing away. Settings are loaded without arguments before each test.
 */
using System.IO;
using Kyv;

namespace ClientTests.App;

public class PreferencesTests : TestWorld
{
    public PreferencesTests()
    {
        Settings.Load([]);
    }

    [Theory]
    [InlineData(""), InlineData("a"), InlineData("Ünïcödé"), InlineData("exactly thirty-two bytes of text"), InlineData("one more than thirty-two of them!")]
    public void TextsComeBackFromTheirCipher(string text)
    {
        string cipher = AES2.EncryptRJ256(text);
        Assert.Equal(cipher, AES2.EncryptRJ256(text));
        // The cipher fills whole blocks of 32 bytes, and an exact fit gets no extra one: lengths
        // of 0, 1, 32 and 33 give 0, 32, 32 and 64.
        Assert.Equal((text.Length + 31) / 32 * 32, Convert.FromBase64String(cipher).Length);
        Assert.Equal(text, AES2.DecryptRJ256(cipher));
        // Base64 ignores the space, so "no cipher" decodes to six more bytes. The input is
        // readable but no longer made of whole blocks, and the answer is an empty text, not an
        // exception.
        Assert.Equal("", AES2.DecryptRJ256("no cipher" + cipher));
    }

    [Fact]
    public void TheStoreSeesNeitherNamesNorValues()
    {
        AuthCode.Set("secret code", false);
        PlayerPrefsWrapper.InitUUID(out string uuid);
        string file = File.ReadAllText(System.IO.Path.Combine(Files.PrivateFolder, "preferences.json"));
        foreach (string open in new[] { "auth_code", "secret", "account", uuid }) Assert.DoesNotContain(open, file);
    }

    [Fact]
    public void TheIdOfAnAccountIsProvisionalUntilItIsRegistered()
    {
        PlayerPrefsWrapper.InitUUID(out string uuid);
        Assert.Equal((36, uuid, ""), (uuid.Length, PlayerPrefsWrapper.GetPreUuid(), PlayerPrefsWrapper.GetUuid()));
        // Registering moves the provisional id to its final place, so a second call finds nothing
        // to move and returns false.
        Assert.True(PlayerPrefsWrapper.RegisterUUID());
        Assert.False(PlayerPrefsWrapper.RegisterUUID());
        Assert.Equal(("", uuid), (PlayerPrefsWrapper.GetPreUuid(), PlayerPrefsWrapper.GetUuid()));

        AuthCode.Set("first", false);
        // Without the flag a code that exists is kept; with it, as for "third", it is replaced.
        AuthCode.Set("second", false);
        Assert.Equal("first", AuthCode.Get());
        AuthCode.Set("third", true);
        Assert.Equal("third", AuthCode.Get());
        PlayerPrefsWrapper.DeleteGame();
        Assert.Equal(("", false), (PlayerPrefsWrapper.GetUuid(), AuthCode.HasKey));
    }

    [Fact]
    public void SettingsOfThePlayerHaveTheirDefaults()
    {
        Assert.Equal((0.5f, 0.5f, 1f), (PlayerPrefsWrapper.GetBgmVolume(), PlayerPrefsWrapper.GetSeVolume(), PlayerPrefsWrapper.GetMasterVolume()));
        Assert.Equal(new Version(0, 0, 0), PlayerPrefsWrapper.GetTosVersion());
        // An avatar counts as new until it is registered as got, so the flag is the reverse of
        // what is stored.
        Assert.True(PlayerPrefsWrapper.GetNewAvaterFlag(3));

        PlayerPrefsWrapper.RegisterBgmVolume(0.25f);
        PlayerPrefsWrapper.RegisterTosVersion(new Version(1, 2, 3));
        PlayerPrefsWrapper.RegisterGotAvater(3);
        Assert.Equal((0.25f, new Version(1, 2, 3), false), (PlayerPrefsWrapper.GetBgmVolume(), PlayerPrefsWrapper.GetTosVersion(), PlayerPrefsWrapper.GetNewAvaterFlag(3)));
        PlayerPrefsWrapper.ResetGotAvater(3);
        Assert.True(PlayerPrefsWrapper.GetNewAvaterFlag(3));
    }

    /// <summary>He played there before the terms changed.</summary>
    [Fact]
    public void WhoHasAgreedToNewTermsIsNotAskedAgainInAFriendsGame()
    {
        PlayerPrefsWrapper.RegisterTosVersion(new Version(1, 1, 0));
        PlayerPrefsWrapper.RegisterBgmVolume(0.9f);
        // Packed while the terms are at 1.1.0 and the volume at 0.9. Unpacking then raises the
        // terms from 1.0.0 but leaves the volume at 0.2: the agreement travels, the player's own
        // taste doesn't.
        var known = PlayerPrefsWrapper.Pack();
        PlayerPrefsWrapper.RegisterTosVersion(new Version(1, 0, 0));
        PlayerPrefsWrapper.RegisterBgmVolume(0.2f);
        PlayerPrefsWrapper.Unpack(known);
        Assert.Equal((new Version(1, 1, 0), 0.2f), (PlayerPrefsWrapper.GetTosVersion(), PlayerPrefsWrapper.GetBgmVolume()));
    }
}
