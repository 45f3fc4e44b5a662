namespace Game;

public partial class PlayerManager
{
    private const string shieldBreakText = "STR_BreakShield";

    // How far from the player's middle a hit is shown, towards the attacker
    private const float hitEffectOffset = 0.5f;

    /// <summary>Where everybody is and how they are. Somebody whose model still loads is left out.</summary>
    public void OnRecvStatusNotice(IngameMsgPackGen.StatusNotice notice)
    {
        foreach (var data in notice.player_list)
        {
            GetPlayer(data.userid)?.OnUpdatePlayerData(data, isMove: true);
        }
    }

    public void OnRecvPlayerDamage(InGameManager.RecvDamageData damage)
    {
        int damagedId = damage.botID != 0 ? damage.botID : damage.selfID;
        if (GetPlayer(damagedId) is not { } player || player.chara == null) return;
        if (damagedId == UserManager.instance.userId) InGameManager.instance.CloseInGameWindowPage();
        int oldHp = player.data.hp;
        bool isAbsorbed = player.isUseProtectedCapsule && damage.hp == oldHp && damage.damage > 0;
        if (isAbsorbed) player.isUseProtectedCapsule = false;
        ShowDamageStamp(player, isAbsorbed);
        var attacker = GetAttacker(damage);
        if (attacker is not null && attacker.chara != null) OnStrike(attacker, player);
        var direction = GetAttackDirection(player, damage, attacker);
        PlayHitEffect(player.chara._position + direction * hitEffectOffset);
        // Where frames are long, the new health may be known before the blow.
        if (player == selfPlayer && damage.damage > 0 && !isAbsorbed) ShowWound(direction, (float)damage.damage / player.data.hpMax);
        player.data.hp = damage.hp;
        var strength = player == selfPlayer ? GetCameraShakeStrength(damage) : CameraShakeStrength.None;
        player.OnDamage(damage, oldHp);
        if (!player.isDead) player.chara.ActDamage();
        var shakes = InGameSettingsManager.instance.cameraController.damageCemaraShakeParams;
        if (strength == CameraShakeStrength.None || (int)strength > shakes.Length) return;
        var shake = shakes[(int)strength - 1];
        RenderManager.instance.ShakeCamera(shake.duration, shake.power, shake.freq);
    }

    /// <summary>Deadly hits of players shake more; a gimmick's table row says how much it shakes.</summary>
    public static CameraShakeStrength GetCameraShakeStrength(InGameManager.RecvDamageData damage)
    {
        switch (damage.causeType)
        {
            case DamageCauseType.Player or DamageCauseType.Arrow:
                return damage.hp < 1 ? CameraShakeStrength.Middle : CameraShakeStrength.Low;
            case DamageCauseType.Gimmick when GimmickManager.instance?.Get(damage.causeId) is { } gimmick:
                var row = GimmickContainer.instance.Get(gimmick.gimmickContainerKey);
                return row.isValid ? row.cameraShakeType : CameraShakeStrength.None;
            default:
                return CameraShakeStrength.None;
        }
    }

    /// <summary>The player of this client has been hurt, perhaps from behind and while he was at work.</summary>
    private void ShowWound(Vector3 direction, float share)
    {
        if (selfMark != null) selfMark.Get<SelfMark>().ShowBlow(direction);
        if (InGameTop.current is var page && page != null) page.hurtEdge.Show(direction, share);
    }

    /// <summary>Others hear nothing from a hidden player: his bubble would follow him.</summary>
    private void ShowDamageStamp(PlayerInfo player, bool isAbsorbed)
    {
        if (!StampScreenManager.isValid || player.chara.isStealth && player != selfPlayer) return;
        var page = isAbsorbed ? InGameTop.current : null;
        string text = page == null ? "" : page.GetString(shieldBreakText);
        var stamp = text == "" ? new Stamp(player.id, damageStampId) : new Stamp(player.id, damageStampId, text);
        StampScreenManager.instance.stampManager.AddStamp(player.id, stamp);
    }

    private static void PlayHitEffect(Vector3 position)
    {
        EffectManager.instance?.PlayOneShot(position, Quaternion.Identity, InGameSettingsManager.instance.gameSetting.hitEffectName);
    }

    /// <summary>One player has struck another. It sounds, and bots remember it.</summary>
    private void OnStrike(PlayerInfo attacker, PlayerInfo victim)
    {
        AddHateToAttackerBot(attacker.id, victim.id, attacker.chara._position);
        if (attacker.botCtrl != null) OnBotStrike(attacker, victim.id);
        if (TZKSoundManager.instance != null)
            TZKSoundManager.instance.PlaySE3D(victim.chara._position, attacker.chara.equipmentId > 0 ? SOUND_ID.SE_HitPlayerWeapon : SOUND_ID.SE_HitPlayerNoWeapon);
    }

    /// <summary>From the player to the attacker or animal; zero without one.</summary>
    private static Vector3 GetAttackDirection(PlayerInfo player, InGameManager.RecvDamageData damage, PlayerInfo attacker)
    {
        CharacterObject striker = damage.causeType == DamageCauseType.Enemy && EnemyManager.isValid ? EnemyManager.instance.GetEnemy(damage.causeId) : attacker?.chara;
        return striker == null ? Vector3.Zero : Vectors.Normalize(striker._position - player.chara._position);
    }

    /// <summary>The attacker, or nobody for an arrow that is gone, because its id doesn't tell who shot it.</summary>
    private PlayerInfo GetAttacker(InGameManager.RecvDamageData damage)
    {
        if (damage.causeType == DamageCauseType.Player) return GetPlayer(damage.causeId);
        if (damage.causeType != DamageCauseType.Arrow || !BulletManager.isValid) return null;
        var bullet = BulletManager.instance.Get(damage.causeId);
        return bullet == null ? null : GetPlayer(bullet.userID);
    }
}
