/*
 * Defines the attribute keys once and builds the rest from them: the key type, the wire table and
 * the check on the class fields. `PropGS2C` carries 53 numbers, one for each key, in the order of
 * the list. A new attribute needs both an entry in the list and a field in the class.
 */
import { fields, FLOAT64, MessageBase } from "../messageBase";

/** The ids of the attribute table, in wire order. */
export const PROP_KEYS = [
  "HP",
  "ATK",
  "DEF",
  "SPEED",
  "SHIELD",
  "RAGE",
  "RAGEMAX",
  "CHARGE_RATE",
  "SKILL_DMG",
  "SKILL_DMG_REDUCE",
  "BEAST_DMG_AMP",
  "BEAST_DMG_RED",
  "BEAST_DMG_VAL_ADD",
  "BEAST_DMG_VAL_SUB",
  "PUPPET_DMG_AMP",
  "PUPPET_DMG_RED",
  "PUPPET_DMG_VAL_ADD",
  "PUPPET_DMG_VAL_SUB",
  "GHOST_DMG_AMP",
  "GHOST_DMG_RED",
  "GHOST_DMG_VAL_ADD",
  "GHOST_DMG_VAL_SUB",
  "NORMAL_DMG_AMP",
  "NORMAL_DMG_RED",
  "NORMAL_DMG_VAL_ADD",
  "NORMAL_DMG_VAL_SUB",
  "DMG1_AMP",
  "DMG1_REDUCE",
  "DMG2_AMP",
  "DMG2_REDUCE",
  "DMG3_AMP",
  "DMG3_REDUCE",
  "RESTRAINT_DMG",
  "ANTI_RESTRAINT_DMG",
  "ATK_MULTI",
  "DEF_MULTI",
  "HP_MULTI",
  "SPEED_MULTI",
  "ATK_MULTI_TEAM",
  "DEF_MULTI_TEAM",
  "HP_MULTI_TEAM",
  "SPEED_MULTI_TEAM",
  "HP_TEAM",
  "ATK_TEAM",
  "DEF_TEAM",
  "SPEED_TEAM",
  "SHIELD_TEAM",
  "ATK_TEAM_BEAST",
  "DMG_REDUCE_TEAM_BEAST",
  "ATK_TEAM_PUPPET",
  "DMG_REDUCE_TEAM_PUPPET",
  "ATK_TEAM_GHOST",
  "DMG_REDUCE_TEAM_GHOST",
] as const;

/**
 * The union of the literal names in the list. It depends on the `as const` there; without it this
 * would widen to plain string and the class would no longer be checked name by name.
 */
export type PropKey = (typeof PROP_KEYS)[number];

/** Attribute values by key; a key that is missing counts as 0. */
export type PropMap = Record<string, number>;

/** Attribute totals of all growth lines, one field a key. */
export class PropGS2C extends MessageBase implements Record<PropKey, number> {
  /**
   * Turns each key into a pair such as "HP" with FLOAT64, in list order. Inserting or moving a key
   * shifts the wire place of those after it, so both ends must change together.
   */
  static override DES = fields(() => PROP_KEYS.map((key) => [key, FLOAT64]));

  /**
   * The `implements` clause makes the compiler reject a key without a field, but not a field
   * without a key; such a field would be missing from the wire table.
   */
  HP = 0;
  ATK = 0;
  DEF = 0;
  SPEED = 0;
  SHIELD = 0;
  RAGE = 0;
  RAGEMAX = 0;
  CHARGE_RATE = 0;
  SKILL_DMG = 0;
  SKILL_DMG_REDUCE = 0;
  BEAST_DMG_AMP = 0;
  BEAST_DMG_RED = 0;
  BEAST_DMG_VAL_ADD = 0;
  BEAST_DMG_VAL_SUB = 0;
  PUPPET_DMG_AMP = 0;
  PUPPET_DMG_RED = 0;
  PUPPET_DMG_VAL_ADD = 0;
  PUPPET_DMG_VAL_SUB = 0;
  GHOST_DMG_AMP = 0;
  GHOST_DMG_RED = 0;
  GHOST_DMG_VAL_ADD = 0;
  GHOST_DMG_VAL_SUB = 0;
  NORMAL_DMG_AMP = 0;
  NORMAL_DMG_RED = 0;
  NORMAL_DMG_VAL_ADD = 0;
  NORMAL_DMG_VAL_SUB = 0;
  DMG1_AMP = 0;
  DMG1_REDUCE = 0;
  DMG2_AMP = 0;
  DMG2_REDUCE = 0;
  DMG3_AMP = 0;
  DMG3_REDUCE = 0;
  RESTRAINT_DMG = 0;
  ANTI_RESTRAINT_DMG = 0;
  ATK_MULTI = 0;
  DEF_MULTI = 0;
  HP_MULTI = 0;
  SPEED_MULTI = 0;
  ATK_MULTI_TEAM = 0;
  DEF_MULTI_TEAM = 0;
  HP_MULTI_TEAM = 0;
  SPEED_MULTI_TEAM = 0;
  HP_TEAM = 0;
  ATK_TEAM = 0;
  DEF_TEAM = 0;
  SPEED_TEAM = 0;
  SHIELD_TEAM = 0;
  ATK_TEAM_BEAST = 0;
  DMG_REDUCE_TEAM_BEAST = 0;
  ATK_TEAM_PUPPET = 0;
  DMG_REDUCE_TEAM_PUPPET = 0;
  ATK_TEAM_GHOST = 0;
  DMG_REDUCE_TEAM_GHOST = 0;
}
