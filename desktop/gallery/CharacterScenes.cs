/*
 * Puts five characters on the island and lets a row of buttons act on all of them at once. Players
 * opens the island, and Open sets up the match, creates the characters and gives each an Actor.
 * Most buttons only change the Actor's record or pace; OnFrame moves the record along a round path
 * and hands it to the player at a fixed interval. Strikes, hits, skills, capsules and buffs call
 * the player's objects directly.
 */
using Engine;
using Game;
using Quoll;
using PlayerData = Game.IngameMsgPackGen.PlayerData;

namespace Desktop;

/// <summary>
/// Five players. The first is the player's own: W A S D and space, or a finger on the picture. The others do what records like
/// the server's say, ten times a second.
/// </summary>
internal static class CharacterScenes
{
    /// <summary>
    /// How many places further on in the array Disguise looks for the player to imitate.
    /// </summary>
    private const int Swap = 1;

    /// <summary>
    /// Read by Actor.Index, so it needs an entry for each member of the crew.
    /// </summary>
    private static readonly int[] buffs = [BuffIds.Swift, BuffIds.Shielded, BuffIds.Stunned, BuffIds.Poisoned, BuffIds.Furious];

    /// <summary>
    /// The place in this list is the Actor's Index, and the player's id is that place plus one.
    /// Begin reads the start data by the same index, so the order must stay the same in both.
    /// </summary>
    private static readonly (int Model, string Name)[] crew =
    [
        (CharModelIds.Perry, "Perry"), (CharModelIds.Pim, "Pim"), (CharModelIds.Rusk, "Rusk"), (CharModelIds.Tobb, "Tobb"), (CharModelIds.Fenn, "Fenn"),
    ];

    public static void Players(GalleryArea area)
    {
        area.Tell("Fetching the island …");
        IslandView.Open(area, [MatchView.Settings, MatchView.Manager], island =>
        {
            island.Camera.Transform.Position = new Vector3(0, 3.4f, 2.6f);
            island.Camera.Transform.LookAt(new Vector3(0, 0.5f, 9));
            island.Run(Open(area, island));
        });
    }

    private static IEnumerator Open(GalleryArea area, IslandView island)
    {
        var match = new SceneObject("Match");
        // Has to finish first: the containers and managers used below are reached through their
        // instances.
        yield return MatchView.SetUp(island, match, crew);
        // Loads the effect of each capsule ahead, so that UseCapsule can create one without asking
        // for a load itself.
        for (var capsule = CapsuleContainer.instance.GetTop(); capsule.isValid; capsule.Next())
        {
            AsciiString effect = default;
            capsule.fx_name(ref effect);
            EffectManager.instance.LoadAhead(effect.ToString());
        }
        var actors = new List<Actor>();
        var loader = match.Get<ContainerLoader>();
        for (int i = 0; i < crew.Length; i++)
        {
            // A copy for the callback: the loop variable is shared by all rounds and may have
            // moved on when the player is ready.
            int index = i;
            PlayerManager.instance.CreatePlayer(loader, crew[i].Model, false, i + 1, isSelf: i == 0, isBot: false, PlayerType.Drifters, Actor.PlaceOf(i), player =>
            {
                var actor = player.chara.Add<Actor>();
                actor.Begin(player, index);
                actors.Add(actor);
            });
        }
        while (actors.Count < crew.Length) yield return null;
        // Reached only when each player has its Actor, so the array made below is complete and the
        // buttons miss nobody.
        area.Tell("");

        var all = actors.ToArray();
        (string, Action<Actor>)[] deeds =
        [
            ("Stand", actor => actor.Go(0)), ("Walk", actor => actor.Go(1.4f)), ("Run", actor => actor.Go(3)),
            ("Strike", actor => actor.Strike()), ("Knife", actor => actor.Hold(ItemIds.Knife)), ("Axe", actor => actor.Hold(ItemIds.Axe)),
            ("Bow", actor => actor.Hold(ItemIds.Bow)), ("Hit", actor => actor.Hurt()), ("Fall", actor => actor.Turn(PlayerStateMask.Weakness)),
            ("Die", actor => actor.Turn(PlayerStateMask.Dead)), ("Hide", actor => actor.Turn(PlayerStateMask.Stealth)),
            ("Disguise", actor => actor.Disguise(all[(actor.Index + Swap) % all.Length])), ("Rest", actor => actor.Turn(PlayerStateMask.Rest)),
            ("Skill", actor => actor.UseSkill()), ("Capsule", actor => actor.UseCapsule()), ("Buff", actor => actor.Buff()),
        ];
        for (int i = 0; i < deeds.Length; i++)
        {
            var (name, deed) = deeds[i];
            // Eight buttons to a row: number 9 stands at x = 1 * 134 and y = 492 + 66.
            area.Button(name, i % 8 * 134, 492 + i / 8 * 66, 128, 58, () => Array.ForEach(all, deed));
        }
    }

    /// <summary>Plays the server for one player.</summary>
    private sealed class Actor : Component
    {
        /// <summary>
        /// Seconds between two records.
        /// </summary>
        private const float Interval = 0.1f;

        /// <summary>
        /// Shared by all actors, so that two bullets in flight do not get the same number.
        /// </summary>
        private static int arrows;

        private PlayerManager.PlayerInfo player = null!;
        /// <summary>
        /// The same object as in the start data of the room, not a copy. The buttons change it, and
        /// OnFrame sends it as a whole.
        /// </summary>
        private PlayerData data = null!;
        /// <summary>
        /// Pace is distance per second, way the distance walked so far, and waited the time since
        /// the last record was due.
        /// </summary>
        private float pace, way, waited;

        public int Index { get; private set; }

        /// <summary>
        /// The player's own character has no receiving control, so it must be driven through its
        /// input and its character object.
        /// </summary>
        private bool IsOwn => player.recvCtrl == null;

        /// <summary>Side by side, on the round that they walk.</summary>
        public static Vector3 PlaceOf(int index, float way = 0)
        {
            // A full round is 2.2 * Tau, about 13.8 units of way, or some 4.6 s at the running
            // pace of 3.
            float angle = way / 2.2f;
            // The five start at x = -3 to 3, 1.5 apart. At way 0 both added terms are zero; the
            // round reaches 1.8 to the side and 1.6 to the front and back.
            return new Vector3(index * 1.5f - 3 + 0.9f * (1 - MathF.Cos(angle)), 0, 8.6f + 1.6f * MathF.Sin(angle));
        }

        /// <summary>
        /// Must be called right after the component is added, since OnFrame uses player and data
        /// without a check. The place is written to the record before SetupData reads it.
        /// </summary>
        public void Begin(PlayerManager.PlayerInfo player, int index)
        {
            this.player = player;
            Index = index;
            data = RoomManager.instance.startData.playerData.datas[index];
            data.transform.pos = PlaceOf(index);
            data.transform.rotation = 180;
            player.SetupData(data, null, null);
            player.chara._rotation = Rotation3.Euler(0, 180, 0);
        }

        public void Go(float pace) => this.pace = pace;

        public void Hold(int item)
        {
            // Asking for the item already held puts it away. The others learn of the change from
            // the next record.
            data.equipmentid = data.equipmentid == item ? 0 : item;
            if (IsOwn) player.chara.Equip(data.equipmentid);
        }

        /// <summary>
        /// Flips the bit, so a second press of the same button takes the state back.
        /// </summary>
        public void Turn(PlayerStateMask state) => data.state ^= (uint)state;

        public void Strike()
        {
            if (IsOwn) PlayerInput.instance.OnAtkButtonDown();
            else player.recvCtrl.OnAttackNotice(isUseStart: false);
            if (data.equipmentid == ItemIds.Bow) Run(Shoot());
        }

        private IEnumerator Shoot()
        {
            yield return Wait.Seconds(0.5f);
            // The position is read after the wait, so the arrow starts where the player stands by
            // then.
            player.chara.OnCreateBullet(++arrows, player.id, player.chara._position + new Vector3(0, 0.55f, 0), data.transform.rotation, ItemIds.Bow);
        }

        public void Hurt()
        {
            player.chara.ActDamage();
            player.chara.StartHitStop(1);
        }

        public void UseSkill() => player.chara.ActSkillSync(Index % 2 == 0 ? SkillIds.Mine : SkillIds.Smoke);

        // Each player another one
        public void UseCapsule()
        {
            AsciiString effect = default;
            // Leaves out number 2: the players 0, 1, 2, 3, 4 get the capsules 1, 3, 4, 5, 6.
            CapsuleContainer.instance.Get(1 + Index + (Index > 0 ? 1 : 0)).fx_name(ref effect);
            EffectManager.instance.Create(effect.ToString(), player.chara.Transform);
        }

        public void Buff()
        {
            if (player.buffList.count > 0) player.ClearBuff();
            else player.AttachBuff(new FieldMsgPackGen.BuffInfo { uniqid = 1, buffid = buffs[Index] }, default);
        }

        public void Disguise(Actor other)
        {
            // Flipped first, so that the test below sees the new state: on takes the model and id
            // of the other, off gives back the player's own model and id 0. The model comes from
            // the crew list, whatever disguise the other wears.
            Turn(PlayerStateMask.Disguise);
            bool isOn = (data.state & (uint)PlayerStateMask.Disguise) != 0;
            (data.modelid, data.disguise_userid) = isOn ? (crew[other.Index].Model, other.Index + 1) : (crew[Index].Model, 0);
        }

        protected override void OnFrame()
        {
            way += pace * Time.Delta;
            waited += Time.Delta;
            if (waited < Interval) return;
            // Keeps the rest, so late frames do not slow the rhythm: 0.11 s leaves 0.01 s for the
            // next record.
            waited -= Interval;
            var place = PlaceOf(Index, way);
            // A point slightly further along the round gives the direction to face. It is used
            // only while walking, so a player who stops keeps the last one.
            var step = PlaceOf(Index, way + 0.1f) - place;
            if (pace > 0) data.transform.rotation = Rotation3.ToEuler(Rotation3.Look(step)).Y;
            data.transform.pos = place;
            // Clears both bits before setting at most one: pace 3 gives Run, 1.4 gives Walk, 0
            // neither. States set by Turn are left as they are.
            data.state = data.state & ~(uint)(PlayerStateMask.Walk | PlayerStateMask.Run) | (uint)(pace > 2 ? PlayerStateMask.Run : pace > 0 ? PlayerStateMask.Walk : 0);
            player.OnUpdatePlayerData(data, isMove: true);
        }
    }
}
