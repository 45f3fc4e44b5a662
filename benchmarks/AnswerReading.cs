/*
 * Times how a large server answer is read. The set-up writes sample records to JSON and replaces
 * the client's send hook, so that no request leaves the process and the completion callback lands
 * in a field. Answer sends a request from a new store, then calls that callback with the prepared
 * text. JsonAlone deserializes the same two JSON parts without a store, as the baseline.
 */
using System.Text.Json;
using BenchmarkDotNet.Attributes;
using Kyv;
using proto;

namespace Benchmarks;

/// <summary>
/// The answer that brings all data of a rich account, from its text to the store, against what the JSON library alone
/// needs for the same texts and records.
/// </summary>
[MemoryDiagnoser]
public class AnswerReading
{
    /// <summary>
    /// System.Text.Json skips public fields unless this is set.
    /// </summary>
    private static readonly JsonSerializerOptions plain = new() { IncludeFields = true };

    private string common, diff, answer;
    private HttpClient.RecvFunc done;

    [GlobalSetup]
    public void MakeAnswer()
    {
        const string now = "2026/01/01 12:00:00";
        // Row counts differ by table, from 1 to 500. The items' uniqid starts at 7,000,000,000,
        // which needs more than 32 bits.
        var all = new DiffResultReceiveData
        {
            user = [new() { modify = [new() { userid = 1000, name = "Collector", level = 50, exp = 1234567, comment = "I keep everything.", tutorial_flg = 4079 }] }],
            pay_point = [new() { modify = [new() { paid_point = 100, free_point = 2000 }] }],
            server_const = [new() { modify = [new() { user_rank_a_win_border = 0.7f }] }],
            user_model = [new() { modify = Many(200, i => new UserModelInfo { modelid = i, get_count = 3 }) }],
            user_item = [new() { modify = Many(500, i => new UserItemInfo { uniqid = 7_000_000_000 + i, itemid = i, num = i % 99, limit_time = "2030/01/01 00:00:00" }) }],
            user_title = [new() { modify = Many(300, i => new UserTitleInfo { titleid = i }) }],
            user_stat = [new() { modify = Many(50, i => new UserStatInfo { statid = i, value = i, start_tm = now }) }],
            mission_receive = [new() { modify = Many(200, i => new MissionReceiveInfo { missionid = i, state = MissionState.Receive, expire_time = now, progress_count1 = i }) }],
            renovation_mission_count = [new() { modify = Many(100, i => new RenovationMissionCountInfo { renovationid = i, renovation_completion_time = "", param1 = i }) }],
        };
        common = Json.Write(new CommonResultReceiveData { res_str = "", patch_version = 1 });
        diff = Json.Write(all);
        // Sixteen characters, the common part, an empty line, then the data: the answer is read in
        // this layout.
        answer = $"0123456789abcdef{common}\n\n{diff}";

        new SceneObject("Main").Add<HttpClient>();
        _ = new SocialsvClient("", "", false);
        // The lambda's done hides the field of that name, hence the this.
        SocialsvProtoGen.onSendCall = (_, _, done) =>
        {
            this.done = done;
            return 0;
        };

        static T[] Many<T>(int count, System.Func<int, T> make)
        {
            var array = new T[count];
            for (int i = 0; i < count; i++) array[i] = make(i);
            return array;
        }
    }

    [Benchmark(Baseline = true)]
    public object JsonAlone() => (JsonSerializer.Deserialize<CommonResultReceiveData>(common, plain), JsonSerializer.Deserialize<DiffResultReceiveData>(diff, plain));

    [Benchmark]
    public object Answer()
    {
        var store = new DiffResultDataManagerGen();
        // The request has to go out before done is called, since sending it is what stores the
        // callback belonging to this store.
        store.SendGetOnceDiffResultAll(static _ => { }, null);
        done(200, answer);
        store.Dispose();
        return store;
    }
}
