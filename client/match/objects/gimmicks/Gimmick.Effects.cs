namespace Game;

// Effects and sounds when a gimmick is hit and when it goes.
public partial class Gimmick
{
    /// <summary>Shows a hit at this place, turned towards the one who struck.</summary>
    public void PlayDamageEffect(float x, float y, float z, Transform hitter)
    {
        var place = new Vector3(x, y, z);
        var row = GimmickContainer.instance.Get(gimmickContainerKey);
        if (row.receiveDamageEffectName.IsNullOrEmpty()) return;
        TZKSoundManager.instance?.PlaySE3D(place, row.receiveDamageSoundId);
        var effect = EffectManager.instance?.Create(row.receiveDamageEffectName, gimmickObject.Transform);
        if (effect == null) return;
        effect.Transform.Position = place;
        var toHitter = hitter.Position - place;
        effect.Transform.Rotation = Rotation3.Look(toHitter with { Y = 0 });
    }

    /// <summary>Plays the final effect and sound, then removes the object.</summary>
    public virtual void Destroy(bool isTimeOver)
    {
        if (gimmickObject == null) return;
        var row = GimmickContainer.instance.Get(gimmickContainerKey);
        var place = gimmickObject.Transform.Position;
        PlayFarewell(isTimeOver ? DisappearanceEffect(row) : row.destroyEffectName, place);
        TZKSoundManager.instance?.PlaySE3D(place, row.destroySoundId);
        gimmickObject.RequestDestroy();
        gimmickObject = null;
    }

    private void PlayFarewell(string name, Vector3 place)
    {
        if (name.IsNullOrEmpty() || !EffectManager.isValid || !GimmickManager.isValid) return;
        // Turned like the gimmick: some show the thing itself coming apart.
        EffectManager.instance.PlayOneShot(place, gimmickObject.Transform.Rotation, name, GimmickManager.instance.Transform);
    }

    internal static void LoadEffects(GimmickContainer.Access row)
    {
        if (!EffectManager.isValid) return;
        EffectManager.instance.LoadAhead(row.receiveDamageEffectName);
        EffectManager.instance.LoadAhead(row.destroyEffectName);
        EffectManager.instance.LoadAhead(DisappearanceEffect(row));
    }

    private static string DisappearanceEffect(GimmickContainer.Access row)
    {
        AsciiString name = default;
        row.disappearanceEffectName(ref name);
        return name.ToString();
    }
}
