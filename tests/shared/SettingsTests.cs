/*
 * Checks how Settings loads and guards settings.json in the private folder, and how Tokens uses
 * the salts loaded with it. Settings is static, so a test that changes the file or the command
 * line has to call Load again before it looks at the properties.
 */
using System.IO;
using proto;

namespace SharedTests;

public sealed class SettingsTests : TestWorld
{
    public SettingsTests() => Settings.Load([]);

    [Fact]
    public void TheInstallationKeepsItsKeysAndTakesOrdersFromTheCommandLine()
    {
        string key = Settings.CipherKey, file = System.IO.Path.Combine(Files.PrivateFolder, "settings.json");
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        // Among the arguments stand a word without dashes and an option without a value, and
        // neither may stop the load or change the cipher key.
        Settings.Load(["--login-address=http://here/", "play", "--cipher-iv"]);
        Assert.Equal((key, "http://here/"), (Settings.CipherKey, Settings.LoginAddress));
        Assert.DoesNotContain("here", File.ReadAllText(file));
    }

    [Fact]
    public void AnEditorMayPutAByteOrderMarkInFront()
    {
        string file = System.IO.Path.Combine(Files.PrivateFolder, "settings.json");
        // Encoding.UTF8 puts the mark in front, which WriteAllText leaves out when no encoding is
        // given.
        File.WriteAllText(file, File.ReadAllText(file).Replace(Settings.JoinCode, "MYOWNCODE2"), System.Text.Encoding.UTF8);
        Settings.Load([]);
        Assert.Equal("MYOWNCODE2", Settings.JoinCode);
    }

    [Fact]
    public void KeysToAnAccountAreNeverReplaced()
    {
        string key = Settings.CipherKey, folder = Files.PrivateFolder, file = System.IO.Path.Combine(folder, "settings.json");
        PlayerPrefsWrapper.InitUUID(out _);
        Preferences.Save();
        string half = File.ReadAllText(file)[..40];
        // The third pass cuts the settings again after their copy was cut, so the load in between
        // must have made the copy whole.
        foreach (string damaged in new[] { file, file + ".copy", file })
        {
            File.WriteAllText(damaged, half);
            Settings.Load([]);
            Assert.Equal((key, false), (Settings.CipherKey, Settings.IsDamaged));
        }

        foreach (string path in Files.List(folder, "settings")) File.WriteAllText(path, half);
        Settings.Load([]);
        Assert.True(Settings.IsDamaged);
        Assert.Equal(32, Settings.CipherKey.Length);
        Assert.Equal(half, File.ReadAllText(file));
        // With an account saved, lost files count as damage just like cut ones, and the load must
        // not write a new file.
        foreach (string path in Files.List(folder, "settings")) File.Delete(path);
        Settings.Load([]);
        Assert.True(Settings.IsDamaged);
        Assert.False(File.Exists(file));
    }

    [Fact]
    public void TokensAreMadeWithTheSaltsOfTheServers()
    {
        const string uuid = "00000000-0000-0000-0000-000000000001";
        Settings.Load(["--login-salt=abcdefghijkl", "--inherit-salt=0123456789"]);
        Assert.Equal("lZ/vzs7zWN0xHPbas6wPScFnPYU=", Tokens.GetHashToken(uuid));
        Assert.Equal("GyeVWzFLfJncWFRdjGss4RnRG1g=", Tokens.GetAccountInheritToken(uuid, "AB12CD"));
    }
}
