namespace Engine;

/// <summary>
/// What components implement to get the events of pointers and of the selected object. An event goes to every active
/// and enabled component of the handling object that has its interface.
/// </summary>
public interface IEventHandler;

public interface IPointerEnter : IEventHandler { void OnPointerEnter(PointerData data); }
public interface IPointerExit : IEventHandler { void OnPointerExit(PointerData data); }
public interface IPointerDown : IEventHandler { void OnPointerDown(PointerData data); }
/// <summary>Sent to the pressed object, wherever the pointer is released.</summary>
public interface IPointerUp : IEventHandler { void OnPointerUp(PointerData data); }
/// <summary>Pressed and released on the same object, without a drag in between. Follows pointer up.</summary>
public interface IPointerClick : IEventHandler { void OnPointerClick(PointerData data); }

/// <summary>A press that may turn into a drag.</summary>
public interface IPotentialDrag : IEventHandler { void OnPotentialDrag(PointerData data); }
public interface IBeginDrag : IEventHandler { void OnBeginDrag(PointerData data); }
/// <summary>Every frame in which the dragging pointer moves. Only objects that handle this are dragged at all.</summary>
public interface IDrag : IEventHandler { void OnDrag(PointerData data); }
public interface IEndDrag : IEventHandler { void OnEndDrag(PointerData data); }
/// <summary>Something was dropped on this object. Sent before the end of the drag.</summary>
public interface IDrop : IEventHandler { void OnDrop(PointerData data); }

public interface IScroll : IEventHandler { void OnScroll(PointerData data); }

public interface ISelect : IEventHandler { void OnSelect(); }
public interface IDeselect : IEventHandler { void OnDeselect(); }
/// <summary>Every frame while selected.</summary>
public interface IUpdateSelected : IEventHandler { void OnUpdateSelected(); }
/// <summary>The key of confirmation while selected.</summary>
public interface ISubmit : IEventHandler { void OnSubmit(); }
public interface ICancel : IEventHandler { void OnCancel(); }
/// <summary>An arrow key while selected; one unit along one axis.</summary>
public interface IMove : IEventHandler { void OnMove(Vector2 direction); }
