namespace Quoll;

public partial class InputArea
{
    /// <summary>What a pointer on the area is doing, as bits.</summary>
    [Flags]
    public enum Conditions
    {
        None = 0,

        /// <summary>Ended from outside: by a clear, or because the same pointer was pressed again.</summary>
        Clear = 1 << 0,

        /// <summary>The end was reported.</summary>
        End = 1 << 1,

        GroupOwner = 1 << 2,
        GroupSub = 1 << 3,

        /// <summary>Held.</summary>
        Down = 1 << 4,

        /// <summary>Released in this frame.</summary>
        Up = 1 << 5,

        /// <summary>Has moved past the threshold since the press.</summary>
        Drag = 1 << 6,

        /// <summary>Held for long without a drag.</summary>
        Long = 1 << 7,

        /// <summary>Released at speed.</summary>
        Flick = 1 << 8,

        /// <summary>One of two fingers that move together.</summary>
        Pinch = 1 << 9,

        /// <summary>Moved in this frame. The four after it say that something began in this frame.</summary>
        IsMoving = 1 << 10,
        DownBegin = 1 << 11,
        DragBegin = 1 << 12,
        LongBegin = 1 << 13,
        PinchBegin = 1 << 14,

        /// <summary>The first pointer in this state. No other pointer takes over its role.</summary>
        MainTouch = 1 << 15,
        MainDrag = 1 << 16,
        MainLong = 1 << 17,
        MainPinch = 1 << 18,

        OffOnFrameEndFlags = IsMoving | DownBegin | DragBegin | LongBegin | PinchBegin,
        OffOnUpFlags = Down | Drag | Long | Pinch | MainTouch | MainDrag | MainLong | MainPinch,
    }
}
