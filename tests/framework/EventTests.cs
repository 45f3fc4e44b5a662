/*
 * Checks who is called by an EventSender, in which order, and what happens when receivers or the
 * sender change or vanish during a call. Receivers append their name to one shared string, and
 * Invoked clears it, fires the sender and returns it, so a result such as "ba" is the order of the
 * calls. The sender doesn't keep its receivers alive, so the tests hold them with GC.KeepAlive
 * until their last check.
 */
namespace FrameworkTests;

public sealed class EventTests
{
    private string called = "";
    private EventSender sender = EventSender.Create();

    private EventReceiver Receiver(string name, Action then = null) => EventReceiver.Create(() =>
    {
        called += name;
        then?.Invoke();
    });

    private string Invoked()
    {
        called = "";
        sender.Invoke();
        return called;
    }

    [Fact]
    public void ReceiversAreCalledInTheirOrder()
    {
        EventReceiver a = Receiver("a"), b = Receiver("b");
        Assert.Equal("", Invoked());
        sender += b;
        sender += a;
        // Neither a second attach nor null adds an entry: the result is "ba", not "bab".
        sender += b;
        sender += null;
        Assert.Equal("ba", Invoked());
        sender -= b;
        sender -= b;
        Assert.Equal("a", Invoked());
        GC.KeepAlive((a, b));
    }

    [Fact]
    public void ChangesDuringACallTakeEffectAfterIt()
    {
        EventReceiver a = null, b = Receiver("b"), c = Receiver("c"), d = Receiver("d");
        // The running call still goes through a, b and c. Afterwards the list is a, d, c, which
        // the second call shows.
        a = Receiver("a", () =>
        {
            sender.Attach(d).Attach(a); // a is listed already and keeps its place
            sender.Detach(b);
            sender.Detach(c).Attach(c); // back at the end
            // A call from within a call runs nobody, or the names would repeat.
            sender.Invoke();
        });
        sender.Attach(a).Attach(b).Attach(c);
        Assert.Equal("abc", Invoked());
        Assert.Equal("adc", Invoked());
        GC.KeepAlive((a, b, c, d));
    }

    [Fact]
    public void WhoIsGoneIsDropped()
    {
        EventReceiver a = Receiver("a"), b = Receiver("b"), none = EventReceiver.Create(null);
        sender.Attach(a).Attach(b).Attach(none);
        IEventReceiver.Release(ref a);
        // Releasing the same variable twice must do no harm.
        IEventReceiver.Release(ref a);
        Assert.Equal("b", Invoked());
        // The next user of the released one is not called by the old sender.
        var next = Receiver("x");
        Assert.Equal("b", Invoked());
        GC.KeepAlive((b, none, next));

        // Attached inside a local function, the receiver is held by no variable of this test, so
        // the collection can take it.
        AttachUnheld();
        GC.Collect();
        Assert.Equal("b", Invoked());
        void AttachUnheld() => sender.Attach(new EventReceiver { action = () => called += "lost" });
    }

    [Fact]
    public void ReleasingTheSenderEndsTheCall()
    {
        var a = Receiver("a", () => IEventSender.Release(ref sender));
        var b = Receiver("b");
        var first = sender.Attach(a).Attach(b);
        first.Invoke();
        Assert.Equal("a", called);
        sender = EventSender.Create();
        // The released sender is handed out again and must come back without its old receivers.
        Assert.Same(first, sender);
        Assert.Equal("", Invoked());
        GC.KeepAlive((a, b));
    }

    [Fact]
    public void AFailingReceiverLeavesTheSenderWorking()
    {
        bool fails = true;
        var a = Receiver("a", () =>
        {
            if (fails) throw new InvalidOperationException();
        });
        sender += a;
        // The exception reaches the caller, yet the sender must not stay marked as busy, or the
        // next call would run nobody.
        Assert.Throws<InvalidOperationException>(() => sender.Invoke());
        fails = false;
        Assert.Equal("a", Invoked());
    }

    [Fact]
    public void ArgumentsReachEveryReceiverWithoutGarbage()
    {
        var gauge = EventSender<int, float>.Create();
        float sum = 0;
        EventReceiver<int, float> a = EventReceiver<int, float>.Create((i, f) => sum += i * f), b = EventReceiver<int, float>.Create((i, f) => sum += i);
        gauge.Attach(a).Attach(b);
        // A first call outside the measurement. Each call adds 2 * 0.5 + 2 = 3, so ten calls give
        // 30.
        gauge.Invoke(2, 0.5f);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 9; i++) gauge.Invoke(2, 0.5f);
        Assert.Equal((30, 0), (sum, GC.GetAllocatedBytesForCurrentThread() - before));
        GC.KeepAlive((a, b));
    }
}
