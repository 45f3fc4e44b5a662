/*
 * Keeps the buffs that are on a player and mirrors those that come from capsules in the name
 * plate's icons and the shield flag. Server reports enter through OnApplyEfficacy, which attaches
 * and removes buffs, while OnFrameUpdate drops those that have run out. Removals here pass through
 * RemoveAt, so that list, icon and buff object are given up together. The tables link a buff to
 * its capsule only indirectly, and FindCapsule follows that link backwards.
 */
namespace Game;

public partial class PlayerManager
{
    public partial class PlayerInfo
    {
        /// <summary>
        /// AttachBuff keeps at most one entry for each buffid; uniqid tells one application of a
        /// buff from the next.
        /// </summary>
        public readonly List<Buff> buffList = new(4);

        /// <summary>True while a capsule's shield protects the player.</summary>
        public bool isUseProtectedCapsule;

        public void SetUseProtecedCapsule(bool use) => isUseProtectedCapsule = use;

        public void OnApplyEfficacy(int actorId, List<FieldMsgPackGen.EfficacyInfo> efficacies)
        {
            foreach (var applied in efficacies)
            {
                // The table row that caused this entry; AttachBuff takes the buff's value from its
                // value2.
                var row = EfficacyContainer.instance.Get(applied.efficacyid).Get(applied.sortid);
                foreach (var damage in applied.damage) OnHarmed(damage, actorId);
                foreach (var given in applied.buff) AttachBuff(given.buff, row);
                foreach (var taken in applied.buff_rm)
                    foreach (int id in taken.uniqids) RemoveBuff(id);
            }
        }

        /// <summary>A buff that is on already is replaced; the same report again changes nothing.</summary>
        public void AttachBuff(FieldMsgPackGen.BuffInfo info, EfficacyContainer.Access efficacy)
        {
            for (int i = 0; i < buffList.count; i++)
            {
                var present = buffList.datas[i].info;
                if (present.buffid != info.buffid) continue;
                // With buffid 7 on as uniqid 40, another report of 40 ends here and the running
                // buff is kept, while 41 takes out 40 and is added below.
                if (present.uniqid == info.uniqid) return;
                RemoveAt(i);
                break;
            }
            var buff = Buff.Get();
            buff.Initialize(info, efficacy.isValid ? efficacy.value2 : 0);
            if (chara != null) buff.InitializeFx(chara);
            // Has to follow the RemoveAt above, which hides the icon of the buff being replaced;
            // the other way round the new icon would vanish.
            ShowCapsuleIcon(info.buffid);
            buffList.Add(buff);
        }

        public void RemoveBuff(int uniqid)
        {
            // Runs backwards because RemoveAt shortens the list. An unknown uniqid removes
            // nothing.
            for (int i = buffList.count - 1; i >= 0; i--)
                if (buffList.datas[i].info.uniqid == uniqid) RemoveAt(i);
        }

        public void ClearBuff()
        {
            while (buffList.count > 0) RemoveAt(buffList.count - 1);
        }

        /// <summary>On the name plate, for the capsule that gives this buff.</summary>
        public void ShowCapsuleIcon(int buffId)
        {
            var capsule = FindCapsule(buffId);
            if (!capsule.isValid) return;
            // A shield holds also without a plate to show it on.
            if (capsule.effect_type == CapsuleEffectType.Protect) SetUseProtecedCapsule(true);
            var plate = GetNamePlate();
            // An icon for stealth over somebody else's head would give away the hidden player, so
            // only the player himself sees it.
            if (plate == null || capsule.effect_type == CapsuleEffectType.Stealth && id != UserManager.instance.userId) return;
            plate.ShowCapsule(capsule.container_key, capsule.type == CapsuleType.Help);
        }

        public void HideCapsuleIcon(int buffId)
        {
            var (capsule, plate) = (FindCapsule(buffId), GetNamePlate());
            if (capsule.isValid && plate != null) plate.HideCapsule(capsule.type == CapsuleType.Help);
        }

        /// <summary>Buffs whose time is over go.</summary>
        internal void OnFrameUpdate()
        {
            for (int i = buffList.count - 1; i >= 0; i--)
            {
                var buff = buffList.datas[i];
                buff.Update();
                if (!buff.IsExpired()) continue;
                // Not when the server removes it: a shield has taken a blow then, and the news of that blow may still come.
                if (FindCapsule(buff.info.buffid) is { isValid: true, effect_type: CapsuleEffectType.Protect }) SetUseProtecedCapsule(false);
                // Comes after the shield check, which still needs buff.info; RemoveAt releases the
                // buff.
                RemoveAt(i);
            }
        }

        private void RemoveAt(int index)
        {
            var buff = buffList.PopAt(index);
            // Reads the buffid before Release takes the buff back.
            HideCapsuleIcon(buff.info.buffid);
            Buff.Release(ref buff);
        }

        /// <summary>
        /// Goes from buff to efficacy step to capsule: if a step of group 30 attaches buff 7, the
        /// result is the first capsule whose efficacyid is 30. Buffs that no capsule gives yield an
        /// invalid row, which callers must check with isValid.
        /// </summary>
        private static CapsuleContainer.Access FindCapsule(int buffId)
        {
            if (!BuffContainer.instance.Get(buffId).isValid) return default;
            for (var group = EfficacyContainer.instance.GetTop(); group.isValid; group.Next())
                for (var step = group.GetTop(); step.isValid; step.Next())
                {
                    if (step.type != EfficacyFuncType.AttachBuff || step.value1 != buffId) continue;
                    for (var capsule = CapsuleContainer.instance.GetTop(); capsule.isValid; capsule.Next())
                        if (capsule.efficacyid == group.container_key) return capsule;
                    // The first group that attaches the buff decides; if no capsule uses that
                    // group, the search ends without looking at later ones.
                    return default;
                }
            return default;
        }
    }
}
