/*
 * Tells kinds of equipment apart; values follow position, so append new ones.
 */
namespace Game;

public enum EquipmentType { None, Knife, Hammer, Axe, Bow }
