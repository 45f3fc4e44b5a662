/*
 * Numbers the states of friendships, mail, push messages and ranking classes.
 */
namespace Game;

public enum FriendState { None, RequestUser1, RequestUser2, Friend, RequestSend, RequestReceive, Self }

public enum MailBoxType { Recv, Send }

public enum MailType { Normal, System }

public enum PushNtfcMsgType
{
    None = 0,
    System = 1,
    /// <summary>
    /// The number in the name is one less than the value, up to Type18, which is 19; don't build
    /// one from the other without the shift.
    /// </summary>
    Type1 = 2,
    Type2 = 3,
    Type3 = 4,
    Type4 = 5,
    Type5 = 6,
    Type6 = 7,
    Type7 = 8,
    Type8 = 9,
    Type9 = 10,
    Type10 = 11,
    Type11 = 12,
    Type12 = 13,
    Type13 = 14,
    Type14 = 15,
    Type15 = 16,
    Type16 = 17,
    Type17 = 18,
    Type18 = 19,
    SizeofPushNtfcMsgType = 20,
}

public enum PushState { Wait, WaitOverBeginTime, Send, Fail }

public enum Ranking2Class { A, B, C, OutOfClass, SizeofRanking2Class }
