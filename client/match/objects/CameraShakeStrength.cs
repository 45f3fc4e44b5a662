/*
 * Grades camera shake from weakest to strongest; an unset field reads None.
 */
namespace Game;

public enum CameraShakeStrength { None, Low, Middle, High }
