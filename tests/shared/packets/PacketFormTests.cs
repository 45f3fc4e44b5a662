/*
 * Compares packets with their exact MessagePack bytes and reads them back. Write packs a packet
 * into a byte array, and AssertReadsBack unpacks those bytes into a new object and compares the
 * two as text. The theories feed both from tables of hex and packets. The other tests cover pooled
 * packets, which must not carry anything over from their last use, and the lookup of a packet by
 * its index.
 */
using System.Buffers;
using Kyv;
using MessagePack;

namespace SharedTests.Packets;

/// <summary>Packets byte for byte, as the rooms write and expect them.</summary>
public sealed class PacketFormTests
{
    /// <summary>
    /// The spaces in the hex only help the eye and are removed before comparing. A packet is an
    /// array of its fields in order, without names, so 9n gives the number of fields. LeaveRes is
    /// 91, one field, then 92 for the record res: D1F054 is -4012 in two bytes and A0 the empty
    /// text. A field that is added, removed or moved changes these bytes.
    /// </summary>
    public static readonly TheoryData<string, IPacketData> Packets = new()
    {
        { "90", new ActionsvUserMsgPackGen.Leave() },
        { "91 CB40934A0000000000", new CommonMsgPackGen.Pong { time = 1234.5 } },
        { "91 93 CA3F800000 CA00000000 CA40000000", new ActionsvMsgPackGen.Pos { pos = new(1, 0, 2) } },
        { "91 92 D1F054 A0", new ActionsvUserMsgPackGen.LeaveRes { res = { code = -4012 } } },
        { "92 05 CB0000000000000000", new ActionsvUserMsgPackGen.LeaveNotice { userid = 5 } },
        {
            "94 D103E8 D30000010000000000 A3746F6B A3736967",
            new ActionsvUserMsgPackGen.Join { userid = 1000, roomid = 1L << 40, auth_token = "tok", signature = "sig" }
        },
        {
            "95 9200A0 00 D13039 92 95D103E8A26D65000000 95FFA4626F7431000100 CB0000000000000000",
            new ActionsvUserMsgPackGen.JoinRes
            {
                offerid = 12345,
                user_list =
                {
                    new() { userid = 1000, name = "me" },
                    new() { userid = -1, name = "bot1", state = RoomMemberState.Ok },
                },
            }
        },
        { "91 01", new PlayerMsgPackGen.Ready { psychopath_hope_flag = 1 } },
        { "92 D1012C C3", new PlayerMsgPackGen.ChangeSceneNotice { remaining_time = 300, reconnect = true } },
        { "93 D100C8 90 00", new PlayerMsgPackGen.UseStamp { stampid = 200 } },
        {
            "95 FD 01 05 07 00",
            new PlayerMsgPackGen.FieldDamage
            {
                bot_userid = -3, target_type = DamageCauseType.Player, target_id = 5, cause_type = DamageCauseType.ThunderBolt,
            }
        },
        { "93 00 00 92 D1F054 A0", new PlayerMsgPackGen.ExceptionDisplayComment { res = { code = -4012 } } },
        {
            "94 90 93000300 9193010200 FF",
            new PlayerMsgPackGen.InventoryUpdateNotice
            {
                equip_inventory = { itemid = 3 }, capsule_inventory = { new() { slot_no = 1, itemid = 2 } }, bot_userid = -1,
            }
        },
        {
            "93 92 92 93CA3F800000CA00000000CA40000000 CA42B40000 CB40934A0000000000 02 00",
            new PlayerMsgPackGen.Move { target = { transform = { pos = new(1, 0, 2), rotation = 90 }, timestamp = 1234.5 }, state = 2 }
        },
        // In this packet the state comes last, not between position and target.
        {
            "93 93 93CA3F800000CA00000000CA00000000 93CA00000000CA00000000CA00000000 93CA00000000CA00000000CA00000000 92 05C3 01",
            new EnemyMsgPackGen.Warp { position_info = { pos = new(1, 0, 0) }, target_info = { target_id = 5, is_target_player = true }, state = 1 }
        },
        // Buffs are records within the player's record.
        {
            "93 01 05 91 93 01 FF 91 98 07 01 90 90 90 91 91 93 04 06 CB40934A0000000000 90 90",
            new FieldMsgPackGen.EfficacyNotice
            {
                actor_type = EfficacyTargetType.Player, actor_id = 5,
                reports =
                {
                    new()
                    {
                        // This report is 93 01 FF 91: type, id -1 and a list of one efficacy. The
                        // efficacy is 98, eight fields: 07, 01, three empty lists, the buffs, two
                        // empty lists. In the buffs, the first 91 is the list, the second the
                        // record with its one field, and 93 opens the inner record with 4, 6 and
                        // the end time.
                        type = EfficacyTargetType.Player, id = -1,
                        efficacy = { new() { efficacyid = 7, sortid = 1, buff = { new() { buff = { buffid = 4, uniqid = 6, end_time = 1234.5 } } } } },
                    },
                },
            }
        },
        { "91 93 00 FF D103E8", new VoicechatMsgPackGen.VoiceChatSend { buffer = { 0, -1, 1000 } } },
    };

    // Signed numbers never take an unsigned form, texts never the length of one byte.
    public static readonly TheoryData<long, string> SignedForms = new()
    {
        { 0, "00" }, { 127, "7F" }, { 128, "D10080" }, { 255, "D100FF" }, { 32767, "D17FFF" }, { 32768, "D200008000" },
        { -1, "FF" }, { -32, "E0" }, { -33, "D0DF" }, { -128, "D080" }, { -129, "D1FF7F" }, { -32769, "D2FFFF7FFF" },
        { int.MaxValue, "D27FFFFFFF" }, { 1L << 31, "D30000000080000000" }, { long.MinValue, "D38000000000000000" },
    };

    [Theory]
    [MemberData(nameof(Packets))]
    public void PacketIsWrittenAndReadBack(string hex, IPacketData packet)
    {
        Assert.Equal(hex.Replace(" ", ""), Convert.ToHexString(Write(packet)));
        AssertReadsBack(packet);
    }

    /// <summary>
    /// One byte reaches from -32 to 127. So -33 becomes D0DF, while 128 is too large for D0 as well
    /// and becomes D10080. The 91 in front is the list with its single number, and Contains is used
    /// because other fields stand around it.
    /// </summary>
    [Theory]
    [MemberData(nameof(SignedForms))]
    public void SignedNumberTakesItsShortestSignedForm(long value, string hex)
    {
        var packet = new NumbersMsgPackGen.Numbers { longs = { value } };
        Assert.Contains("91" + hex, Convert.ToHexString(Write(packet)));
        AssertReadsBack(packet);
    }

    [Fact]
    public void EveryTypeOfFieldComesBack()
    {
        var packet = new NumbersMsgPackGen.Numbers
        {
            int8 = -128, int16 = -300, int32 = 70000, int64 = 1L << 50, uint8 = 200, uint32 = 4000000000, flag = true,
            list = { 1, 300 }, longs = { -5 }, record = { transform = { pos = new(1, 2, 3), rotation = 90 }, timestamp = 5 },
            text = new string('é', 20),
        };
        // The fields uint8, uint32 and flag are declared side by side, so their bytes join: CCC8
        // is 200, CEEE6B2800 is 4000000000 and C3 is true.
        string hex = Convert.ToHexString(Write(packet));
        Assert.Contains("9201D1012C", hex); // the list
        Assert.Contains("CCC8CEEE6B2800C3", hex); // the unsigned ones and the flag
        Assert.Contains("DA0028C3A9", hex); // 40 bytes of text
        AssertReadsBack(packet);
    }

    [Fact]
    public void PooledPacketIsCleanAndReadsOnlyNewItems()
    {
        var packet = NumbersMsgPackGen.Numbers.Get();
        packet.list.Add(7, 5);
        packet.text = "old";
        packet.record.timestamp = 3;
        packet.Release();

        // If the pool hands out the released object again, anything left in it shows up in the
        // text.
        packet = NumbersMsgPackGen.Numbers.Get();
        Assert.Equal(new NumbersMsgPackGen.Numbers().ToString(), packet.ToString());

        // This time the list is filled without a release, so reading itself has to drop the old
        // items instead of adding to them.
        packet.list.Add(7, 5);
        var reader = new MessagePackReader(Write(new NumbersMsgPackGen.Numbers { list = { 1, 2, 3 } }));
        packet.UnpackFromMessage(ref reader);
        Assert.Equal([1, 2, 3], packet.list);
    }

    [Fact]
    public void RecordsThatAreUsedAgainTellOfTheNewPacketOnly()
    {
        // The second packet has fewer players and no hp, and its only record comes where Ada with
        // hp 5 was before. Going back to the first packet then makes the list grow again. Name, hp
        // or number of players from the packet before would make the texts differ.
        var first = new IngameMsgPackGen.StatusNotice { player_list = { new() { userid = 1, name = "Ada", hp = 5 }, new() { userid = 2, name = "Bo", hp = 7 } } };
        var second = new IngameMsgPackGen.StatusNotice { player_list = { new() { userid = 2, name = "Bea" } } };
        var packet = IngameMsgPackGen.StatusNotice.Get();
        foreach (var sent in new[] { first, second, first })
        {
            var reader = new MessagePackReader(Write(sent));
            packet.UnpackFromMessage(ref reader);
            Assert.Equal(sent.ToString(), packet.ToString());
            packet.Release();
            packet = IngameMsgPackGen.StatusNotice.Get();
        }
    }

    /// <summary>
    /// For an index without a packet CreateAny gives null, which the ?. passes on, so it equals the
    /// null in the last two rows.
    /// </summary>
    [Theory]
    [InlineData(209u, typeof(IngameMsgPackGen.StatusNotice))]
    [InlineData(350u, typeof(PlayerMsgPackGen.Move))]
    [InlineData(510u, typeof(FieldMsgPackGen.EfficacyNotice))]
    [InlineData(610u, typeof(EnemyMsgPackGen.WarpNotice))]
    [InlineData(701u, typeof(FacilityMsgPackGen.InfomationNotice))]
    [InlineData(205u, null)]
    [InlineData(405u, null)] // nobody speaks yet
    public void IndexNamesOnePacketOfAllFamilies(uint index, Type type) => Assert.Equal(type, ActionsvMsgPackGen.CreateAny(index)?.GetType());

    private static byte[] Write(IPacketData packet)
    {
        var buffer = new ArrayBufferWriter<byte>();
        // OldSpec keeps the writer from using the text form with a one-byte length (D9), so 40
        // bytes of text begin with DA0028.
        var packer = new MessagePackWriter(buffer) { OldSpec = true };
        packet.PackToMessage(ref packer);
        // The writer collects bytes in a span of its own, and only Flush reports them to the
        // buffer. Without it WrittenSpan would miss them.
        packer.Flush();
        return buffer.WrittenSpan.ToArray();
    }

    private static void AssertReadsBack(IPacketData packet)
    {
        // The type is known only at run time, so packets need a constructor without parameters.
        var read = (IPacketData)Activator.CreateInstance(packet.GetType());
        var reader = new MessagePackReader(Write(packet));
        read.UnpackFromMessage(ref reader);
        // End proves that the reader took as many bytes as were written. The texts are compared
        // next, so a difference is found only in what ToString prints.
        Assert.True(reader.End);
        Assert.Equal(packet.ToString(), read.ToString());
    }
}
