/*
 * Tests what happens between sending a call and the end of its answer, without a network. The
 * constructor puts Send in the place of the client's own sender; Send notes the JSON and keeps the
 * done callback, and a test plays the server by calling done with a status and a text. Hooks and
 * callbacks write into one list of events, so the tests compare order as well as content. An
 * answer has up to three lines: the session key with a JSON head, the record, and the changes to
 * the data store.
 */
using Kyv;
using proto;
using Method = proto.SocialsvProtoGen.SOCIALSV_PROTO_METHOD_DEF;

namespace ClientTests.Net;

/// <summary>One call on its way through the callers, with a hook in place of the network.</summary>
public class CallTests : TestWorld
{
    private readonly SocialsvClient client;
    private readonly DiffResultDataManager store;
    private readonly List<string> events = [];
    private HttpClient.RecvFunc done;
    /// <summary>
    /// What the hook returns as the result of sending. 7 is recognisable when it comes back from
    /// SocialsvProtoGen.Send, and -1 plays a failed sending.
    /// </summary>
    private int sendResult = 7;

    public CallTests()
    {
        new SceneObject("Main").Add<HttpClient>();
        client = new SocialsvClient("k0", "http://127.0.0.1:1/api", false);
        store = new DiffResultDataManager();
        // The client's own sender has to go first, or the call would also be tried over HTTP.
        SocialsvProtoGen.onSendCall -= client.ProtoSendCall;
        SocialsvProtoGen.onSendCall += Send;
        SocialsvProtoGen.onErrorRecvCall += Fail;
        SocialsvProtoGen.onRecvCall += End;
    }

    private int Send(string json, Method id, HttpClient.RecvFunc done)
    {
        events.Add($"send {json}");
        this.done = done;
        return sendResult;
    }

    private void Fail(long code, string text) => events.Add($"error {code} {text}");
    private void End(long code, ReadOnlySpan<char> text, Method id) => events.Add($"end {code}");

    [Fact]
    public void AGoodAnswerRollsTheKeyChangesTheDataAndDeliversTheRecord()
    {
        var request = new MissionRewardSendData { missionid = 3, receive_count = 1 };
        // The callback reads the store, so "level 4" shows that the changes are applied before the
        // record is delivered. It also shows that the second block of the same table, with level
        // 9, does not count.
        Assert.Equal(7, SocialsvProtoGen.Send(request, answer => events.Add($"reset {answer.is_mission_reset}, level {store.user.level}")));
        done(200, """k1{"res_code":0,"new":[1]}""" + "\n" + """{"is_mission_reset":5}""" + "\n" + """{"user":[{"modify":[{"level":4}]},{"modify":[{"level":9}]}]}""");
        Assert.Equal(["send {\"missionid\":3,\"receive_count\":1}", "reset 5, level 4", "end 200"], events);
        Assert.Equal("k1", client.sessKey);
    }

    /// <summary>
    /// The rows show three rules. The key is taken from a 200 answer even if its res_code is a
    /// failure, and stays k0 otherwise. An err_no in the body goes before the HTTP status, which is
    /// reported only when the body has none. The warning callback's result decides whether the
    /// record still follows, but for the 403 row there is no record to deliver, even with true.
    /// </summary>
    [Theory]
    [InlineData(200, "k1{\"res_code\":-5,\"res_str\":\"no\"}\n{}\n", true, "k1", "warning -5 no", "answer")]
    [InlineData(200, "k1{\"res_code\":-5,\"res_str\":\"no\"}\n{}\n", false, "k1", "warning -5 no")]
    [InlineData(200, "k1{}\n{\"hand_shake\":null}", false, "k1", "answer")]
    [InlineData(200, "", false, "k0", "error -2 Response empty.")]
    [InlineData(403, "{\"err_no\":-5001,\"err_str\":\"X\"}", true, "k0", "warning -5001 X")]
    [InlineData(405, "{\"err_no\":-4000,\"err_str\":\"X\"}", false, "k0", "error -4000 X")]
    [InlineData(403, "", false, "k0", "error 403 ")]
    [InlineData(500, "T", false, "k0", "error 500 T")]
    [InlineData(0, "gone", false, "k0", "error 0 gone")]
    public void EveryAnswerEndsInOneWay(int status, string text, bool deliverAnyway, string key, params string[] expected)
    {
        // "nothing" is expected by no row: a hand_shake that is missing or null reaches the
        // callback as an object.
        SocialsvProtoGen.Send(new ConnectSendData(), answer => events.Add(answer.hand_shake is null ? "nothing" : "answer"), (code, text) =>
        {
            events.Add($"warning {code} {text}");
            return deliverAnyway;
        });
        // Drops the "send" entry, so that only the effects of the answer are compared.
        events.Clear();
        done(status, text);
        Assert.Equal([.. expected, $"end {status}"], events);
        Assert.Equal(key, client.sessKey);
    }

    /// <summary>
    /// Covers a head that is cut off, a record that is empty, null or a list, and values that their
    /// fields can't hold. In all of them the error comes first, the end still follows with the HTTP
    /// status, and the callback is not run.
    /// </summary>
    [Theory]
    [InlineData("k1{\"res_code\":"), InlineData("k1{}\n{\"hand_shake\":{\"userid\":\"me\"}}"), InlineData("k1{}\n"), InlineData("k1{}\n{\"do_create_user\":300}")]
    [InlineData("k1{}\nnull"), InlineData("k1{}\n[]")]
    public void WhatCantBeReadIsAnErrorAndNotAnAnswer(string text)
    {
        SocialsvProtoGen.Send(new ConnectSendData(), _ => events.Add("answer"));
        events.Clear();
        done(200, text);
        Assert.StartsWith("error -1 ", events[0]);
        Assert.Equal("end 200", events[1]);
        Assert.Equal(2, events.Count);
    }

    [Fact]
    public void AnExceptionInACallbackDoesNotKeepTheEndFromItsHooks()
    {
        // This call has no record in its answer, so the callback gets null although the second
        // line holds JSON. Its exception reaches whoever called done, but only after the end hook
        // has run.
        SocialsvProtoGen.Send(new GetUserSendData(), record => throw new InvalidOperationException(record is null ? "none" : "some"));
        Assert.Equal("none", Assert.Throws<InvalidOperationException>(() => done(200, "k1{}\n{\"name\":1}")).Message);
        Assert.Equal(["send ", "end 200"], events);
    }

    [Fact]
    public void CallsWithoutParametersNeedNoRecordAndOthersDo()
    {
        // Null is refused with -1 before the hook is reached if the call has parameters. A call
        // without any is sent with an empty text.
        Assert.Equal(-1, SocialsvProtoGen.Send((MissionRewardSendData)null));
        Assert.Empty(events);
        Assert.Equal(7, SocialsvProtoGen.Send((GetUserSendData)null));
        SocialsvProtoGen.Send(new ChangeUserNameSendData { name = "<Ö>" });
        SocialsvProtoGen.Send(new UpdPushOptionSendData { fcm_token = "t" });
        // Field names on the wire may differ from those in C#, as name is sent as "a". Text is not
        // escaped beyond need, and an option that was not set is still written with its zero.
        Assert.Equal(["send ", "send {\"a\":\"<Ö>\"}", "send {\"fcm_token\":\"t\",\"option\":{\"enable_flag\":0}}"], events);
    }

    [Fact]
    public void ACallThatIsNotSentEndsAtOnce()
    {
        sendResult = -1;
        Assert.Equal(-1, SocialsvProtoGen.Send(new GetUserSendData()));
        // No answer can come any more, so the end is told during Send, with code 0 and without an
        // error.
        Assert.Equal(["send ", "end 0"], events);
    }

    [Fact]
    public void MethodsHaveTheirNumbersAndNames()
    {
        Assert.Equal((79, "EndTutorial"), ((int)Method.ENDTUTORIAL, SocialsvProtoGen.SOCIALSV_PROTO_METHOD_NAME[79]));
        // Joins two separate facts: the number of ADSWATCHED is 67, and the name at index 18 is
        // CommonResult.
        Assert.Equal((67, "CommonResult"), ((int)Method.ADSWATCHED, SocialsvProtoGen.SOCIALSV_PROTO_METHOD_NAME[18]));
        Assert.Equal(["Gatein", "Login", "Register"], LoginsvProtoGen.LOGINSV_PROTO_METHOD_NAME);
        Assert.Equal(0, client.ProtoSendCall("", Method.sizeof_SOCIALSV_PROTO_METHOD_DEF, null));
    }

    [Fact]
    public void ChangesReplaceAddAndRemoveEntriesByTheirKeys()
    {
        Change("""{"user_item":[{"modify":[{"uniqid":5,"num":1},{"uniqid":6},null]}],"ads_pop":[{"modify":[{},{"placementid":"x"}]}]}""");
        Change("""{"user_flag":[{"modify":[{"flag_type":2,"flag_index":7},{"flag_type":1,"flag_index":7}]}]}""");
        // Item 7 is added and deleted in the same change and is gone afterwards, so modify runs
        // before del. The unknown key 99 is passed over. Item 5 is replaced at its old index, and
        // the null entry from the first change was never added.
        Change("""{"user_item":[{"modify":[{"uniqid":5,"num":2},{"uniqid":7}],"del":[7,99]}],"user_flag":[{"del":[{"flag_type":2,"flag_index":7}]}],"ads_pop":[{"del":["x"]}]}""");
        Assert.Equal((2, 5, 2), (store.user_item.count, store.user_item.datas[0].uniqid, store.user_item.datas[0].num));
        // Both flags have index 7, so deleting the right one needs both parts of the key.
        Assert.Equal((1, (FlagType)1), (store.user_flag.count, store.user_flag.datas[0].flag_type));
        Assert.Equal(1, store.ads_pop.count);

        var many = new UserModelInfo[3000];
        // Each id comes twice in a row, so 3000 entries leave 1500. The later one wins: id 1499
        // comes with counts 2998 and 2999 and keeps 2999.
        for (int i = 0; i < many.Length; i++) many[i] = new() { modelid = i / 2, get_count = i };
        store._ModifyUserModel(many);
        Assert.Equal((1500, 2999), (store.user_model.count, store.user_model.datas[1499].get_count));
        Assert.Equal(1234, store.user_model.FindIndexByKeys(1234));
        Change("""{"user_model":[{"modify":[{"modelid":"""); // the text is cut off: nothing changes
        Assert.Equal(1500, store.user_model.count);

        void Change(string diff)
        {
            // Sends a call just to get a fresh done callback. The empty second line of the answer
            // stands where a record would be.
            SocialsvProtoGen.Send(new GetUserSendData());
            done(200, "k{}\n\n" + diff);
        }
    }

    [Fact]
    public void PagesAreToldWhatHasChanged()
    {
        var pages = new SceneObject("Pages").Add<PageManager>();
        SocialsvProtoGen.Send(new GetUserSendData());
        done(200, "k{}\n\n" + """{"pay_point":[{}],"user":[{}]}""");
        // An empty change block is enough to notify the pages. The change to user adds no flag of
        // its own.
        Assert.Equal((ulong)Page.NotifyFlag.UpdatePayPoint, pages.notifyFlags);
        // Answers the same call a second time. Flags add up until somebody clears them, so the
        // first one is still expected below.
        done(200, "k{}\n\n" + """{"ads_pop":[{}],"renovation_mission_count":[{}]}""");
        Assert.Equal((ulong)(Page.NotifyFlag.UpdatePayPoint | Page.NotifyFlag.UpdateAds | Page.NotifyFlag.UpdateIslandMission), pages.notifyFlags);
    }

    [Fact]
    public void AllDataIsAskedForOnce()
    {
        store.SendGetOnceDiffResultAll(null, null);
        // The first call has not been answered yet, so sending alone marks the data as asked for.
        // The refusal goes to the caller's error callback and not to the shared hooks, which would
        // have added "error" or "end".
        store.SendGetOnceDiffResultAll(null, (code, text) => { events.Add(code + text); return false; });
        Assert.Equal(["send ", "-1get once executed!"], events);
    }
}
