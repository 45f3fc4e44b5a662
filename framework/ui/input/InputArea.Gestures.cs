/*
 * Turns the queued presses and releases into records in eventDataList and sets their condition
 * bits. Classify runs once per frame: releases first, then presses, then the checks for each
 * pointer, and last the pinch widths. The checks expect the begin bits to be cleared between two
 * calls, for while DownBegin stays set neither a drag nor a long press can start. Lengths in the
 * settings are multiplied by screenRate before they are compared with positions.
 */
namespace Quoll;

// What each pointer is doing
public partial class InputArea
{
    // The roles in use. A role that becomes free is assigned again in the next frame at the earliest.
    private Conditions taken;

    private void Classify()
    {
        taken = Conditions.None;
        // Must come before TakeReleases, which strips the role bits: otherwise a press in the same
        // frame could take over a role just given up.
        for (int i = 0; i < eventDataList.count; i++) taken |= eventDataList.datas[i].conditions;
        TakeReleases();
        TakePresses();
        for (int i = 0; i < eventDataList.count; i++)
        {
            var data = eventDataList.datas[i];
            Follow(data);
            if (data.IsConditions(Conditions.Up)) CheckFlick(data);
            else
            {
                // Drag comes first: CheckPinch needs its DragBegin, and CheckLong gives way to a
                // drag that starts in the same frame.
                CheckDrag(data);
                CheckPinch(data);
                CheckLong(data);
            }
        }
        // A loop of its own, because both fingers must have this frame's position before their
        // distance is measured.
        for (int i = 0; i < eventDataList.count; i++) UpdatePinch(eventDataList.datas[i]);
    }

    private void TakeReleases()
    {
        for (int i = upEventList.count - 1; i >= 0; i--)
        {
            var pointer = upEventList.datas[i];
            // Pressed and released within one frame: the press is seen in this frame, the release in the next.
            if (downEventList.IndexOf(pointer) >= 0) continue;
            upEventList.RemoveAt(i);
            for (int k = 0; k < eventDataList.count; k++)
                if (eventDataList.datas[k].pointerEventData.Id == pointer.Id) Release(eventDataList.datas[k], pointer);
        }
        // When the event system drops all pointers, no release comes.
        for (int i = eventDataList.count - 1; i >= 0 && i < eventDataList.count; i--)
            if (eventDataList.datas[i] is { pointerEventData.IsDown: false } data && !data.IsConditions(Conditions.Up)) Drop(i);
    }

    private void Release(EventData data, PointerData pointer)
    {
        data.pointerEventData = pointer;
        // Has to run while the Pinch bit is still set. Once the next line has removed it,
        // EndPinchEvent would return at once and leave the partner in the pinch.
        EndPinchEvent(data);
        data.conditions = data.conditions & ~Conditions.OffOnUpFlags | Conditions.Up;
    }

    private void TakePresses()
    {
        // A negative limit means no limit.
        if (settings.inputMultiMax < 0 || eventDataList.count < settings.inputMultiMax)
            for (int i = 0; i < downEventList.count; i++)
            {
                var data = EventData.Get();
                data.isValid = true;
                data.pointerEventData = downEventList.datas[i];
                // Starting at the press position lets Follow count a move made since the press
                // within the same frame.
                data.position = data.pointerEventData.PressPosition;
                data.pressTime = Time.Now;
                data.conditions = Conditions.Down | Conditions.DownBegin | TakeRole(Conditions.MainTouch);
                eventDataList.Add(data);
            }
        // Presses turned away by the limit are dropped, not kept for later. Emptying the list also
        // lets a release that waited for its press through in the next frame.
        downEventList.Clear();
    }

    /// <summary>Takes the role if it is still free.</summary>
    private Conditions TakeRole(Conditions role)
    {
        if ((taken & role) != 0) return Conditions.None;
        taken |= role;
        return role;
    }

    private void Follow(EventData data)
    {
        data.beforePosition = data.position;
        data.position = data.pointerEventData.Position;
        data.positionRecords.Insert(0, data.position);
        data.timeRecords.Insert(0, Time.Now);
        // Enough for the flick check even if fewer records are asked for: 3 records, 5 checked and
        // 2 unchecked frames keep 7. Both lists are cut alike, so an index means the same frame in
        // each.
        int most = int.Max(settings.recordPositionNum, settings.flickCheckFrameCount + settings.flickUnCheckFrameCount);
        if (data.positionRecords.count > most)
        {
            data.positionRecords.RemoveRange(most, -1);
            data.timeRecords.RemoveRange(most, -1);
        }
        if (data.position != data.beforePosition) data.conditions |= Conditions.IsMoving;
    }

    private void CheckFlick(EventData data)
    {
        var (positions, times) = (data.positionRecords, data.timeRecords);
        int last = settings.flickUnCheckFrameCount;
        if (positions.count <= last) return;
        // The newest records are left out. With 2 unchecked and 5 checked frames the way runs from
        // record 6 to record 2, or from the oldest one if there are fewer.
        int first = int.Min(last + settings.flickCheckFrameCount - 1, positions.count - 1);
        var way = positions.datas[last] - positions.datas[first];
        float seconds = times.datas[last] - times.datas[first];
        // Also ends the case where only one record is left to check, and keeps the division below
        // from a zero time.
        if (way == Vector2.Zero || seconds <= 0) return;
        // 300 pixels in 0.1 seconds at a screenRate of 2 give a speed of 1500.
        float speed = way.Length() / (seconds * screenRate);
        if (speed < settings.flickThresholdSpeed) return;
        data.conditions |= Conditions.Flick;
        data.flickVector = Vector2.Normalize(way);
        data.flickSpeed = speed;
    }

    private void CheckDrag(EventData data)
    {
        if (data.IsConditions(Conditions.DownBegin | Conditions.Drag)) return;
        var pointer = data.pointerEventData;
        float threshold = settings.dragThresholdLength * screenRate;
        // Measured straight from the press, so small moves to and fro do not add up to a drag.
        if (Vector2.DistanceSquared(pointer.Position, pointer.PressPosition) < threshold * threshold) return;
        // A long press that starts to move becomes a drag; conditionsRecord still remembers the
        // Long.
        data.conditions = data.conditions & ~(Conditions.Long | Conditions.MainLong)
            | Conditions.Drag | Conditions.DragBegin | TakeRole(Conditions.MainDrag);
    }

    private void CheckLong(EventData data)
    {
        if (data.IsConditions(Conditions.DownBegin | Conditions.Drag | Conditions.Long)) return;
        if (Time.Now - data.pressTime >= settings.longThresholdTime)
            data.conditions |= Conditions.Long | Conditions.LongBegin | TakeRole(Conditions.MainLong);
    }

    // Two fingers

    private void CheckPinch(EventData data)
    {
        // Only the finger whose drag begins looks for a partner, which may itself be at rest. The
        // record bars a second pinch within one press.
        if (!data.IsConditions(Conditions.DragBegin) || data.IsConditionsRecord(Conditions.Pinch)) return;
        var partner = FindPartner(data);
        if (partner is null) return;
        // Taken once for both fingers: a second call would return None.
        var role = TakeRole(Conditions.MainPinch);
        var way = data.beforePosition - partner.beforePosition;
        StartPinch(data, Conditions.GroupOwner | role, way);
        StartPinch(partner, Conditions.GroupSub | role, way);
        data.subEventDataList.Add(partner);
        partner.ownerEventData = data;
    }

    private static void StartPinch(EventData data, Conditions part, Vector2 way)
    {
        data.conditions |= Conditions.Pinch | Conditions.PinchBegin | part;
        data.pinchStartCenter = way * 0.5f;
        data.pinchStartWidth = way.Length();
        data.pinchWidthScale = 1;
        data.pinchWidthScaleDelta = 0;
    }

    /// <summary>The finger pressed nearest in time that has never been part of a pinch and lies far enough away.</summary>
    private EventData FindPartner(EventData data)
    {
        EventData found = null;
        float least = settings.pinchThresholdPressTime, width = settings.pinchThresholdWidth * screenRate;
        for (int i = 0; i < eventDataList.count; i++)
        {
            var other = eventDataList.datas[i];
            if (other == data || other.IsConditionsRecord(Conditions.Up | Conditions.GroupOwner | Conditions.GroupSub | Conditions.Pinch)) continue;
            float gap = float.Abs(other.pressTime - data.pressTime);
            // The first finger found may lie exactly at the time limit; after that only a smaller
            // gap wins. With a limit of 0.3, gaps of 0.3, 0.1 and 0.1 choose the second.
            if (gap > least || found is not null && gap == least || Vector2.DistanceSquared(other.beforePosition, data.beforePosition) < width * width) continue;
            (found, least) = (other, gap);
        }
        return found;
    }

    private static void UpdatePinch(EventData owner)
    {
        // The owner does the work for both; the second finger has no GroupOwner bit and stops
        // here.
        if (!owner.IsConditionsMatch(Conditions.Pinch | Conditions.GroupOwner) || owner.subEventDataList.count != 1) return;
        var sub = owner.subEventDataList.datas[0];
        float scale = float.Max(Vector2.Distance(sub.position, owner.position), 1) / owner.pinchStartWidth;
        // Needs the old scale, so it precedes the next line. From a start width of 200, distances
        // of 300 and then 320 give scales of 1.5 and 1.6, and a delta of 0.1.
        owner.pinchWidthScaleDelta = sub.pinchWidthScaleDelta = scale - owner.pinchWidthScale;
        owner.pinchWidthScale = sub.pinchWidthScale = scale;
    }

    /// <summary>When one finger leaves, the pinch is over for both.</summary>
    private static void EndPinchEvent(EventData data)
    {
        if (!data.IsConditions(Conditions.Pinch)) return;
        // The second finger passes the call on to the owner, which has no owner itself, so this
        // goes one step deep and clears both.
        if (data.ownerEventData is { } owner)
        {
            EndPinchEvent(owner);
            return;
        }
        for (int i = 0; i < data.subEventDataList.count; i++)
        {
            var sub = data.subEventDataList.datas[i];
            sub.ownerEventData = null;
            LeavePinch(sub);
        }
        data.subEventDataList.Clear();
        LeavePinch(data);
    }

    private static void LeavePinch(EventData data)
    {
        // The bits stay in conditionsRecord, which keeps both fingers out of further pinches until
        // they are pressed anew. The last scale stays readable.
        data.conditions &= ~(Conditions.Pinch | Conditions.PinchBegin | Conditions.MainPinch | Conditions.GroupOwner | Conditions.GroupSub);
        data.pinchWidthScaleDelta = 0;
    }
}
