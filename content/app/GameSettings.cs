namespace Game.Content;

/// <summary>Addresses and cameras of the screens between matches.</summary>
public sealed class GameSettings : ContentPart
{
    public override void Build(Pack pack)
    {
        var settings = new SceneObject("OutGameSettings").Add<OutGameSettings>();
        settings.RankColor = [.. UIColors.Ranks];
        settings.kiraModelFxSetting = new OutGameSettings.EffectSetting { name = "", color = UIColors.Gold };
        settings.privacyPolicyURL = "/web/privacy";
        pack.Add("xor/one/setting/outgamesetting", settings.Owner);
    }
}
