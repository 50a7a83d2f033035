/** What stands behind a figure on the board. */
import { type Combat, StatType, type Unit } from "../../src/module/combat/logic";
import { type CombatPlayer, peekActorFromScreen } from "../../src/module/combat/playback";
import { VQBuffTbl, VQPropTbl, VQSkillClientTbl } from "../../src/tbl";
import { curDUI, duiLabel, duiNextLine, duiPopID, duiPushID, duiSelect, duiTip } from "../dui";
import { getActorDebugName } from "../kit/editor-utils";
import { PeekFlags } from "./state";

const TITLES: [PeekFlags, string][] = [
  [PeekFlags.Power, "生命"],
  [PeekFlags.Stats, "属性"],
  [PeekFlags.Buffs, "状态"],
  [PeekFlags.Skills, "技能"],
];

/**
 * The flags here pair with those in `TITLES`. Rows are walked in this order, so the tip's order is
 * fixed here and not by the order of clicks.
 */
const LINES: [PeekFlags, (unit: Unit) => string[]][] = [
  [
    PeekFlags.Power,
    ({ power }) => [
      `生命 ${power.hp}/${power.hpMax}`,
      `怒气 ${power.rage}/${power.rageMax}`,
      `灵力 ${power.energy}/${power.energyMax}`,
    ],
  ],
  [PeekFlags.Stats, statLines],
  [
    PeekFlags.Buffs,
    ({ buff }) =>
      buff.buffs.map(
        ({ cfg, stackNum }) => `状态 ${VQBuffTbl.getCfg(cfg.raw.id)?.name} ×${stackNum}`,
      ),
  ],
  [
    PeekFlags.Skills,
    ({ caster }) =>
      caster.skills.map(({ cfg, level, CD }) => {
        // A skill without a client row or name is shown by its number, so it still gets a line.
        const name = VQSkillClientTbl.getCfg(cfg.raw.id)?.name ?? cfg.raw.id;
        return `技能 ${name} ${level}级${CD > 0 ? ` 冷却${CD}` : ""}`;
      }),
  ],
];

/** A row of switches, and beside the pointer what they choose about the unit under it. Gives the switches' state. */
export function editPeekUnitStats(
  id: string,
  combat: Combat,
  player: CombatPlayer,
  flags: PeekFlags,
): PeekFlags {
  const { mouse, curHot } = curDUI();
  let chosen = flags;
  duiPushID(id);
  duiLabel("指着单位看");
  // XOR flips one bit for a click: with 生命 and 状态 on, `flags` is 5, and a click on 状态 gives 5 ^ 4
  // = 1. The tips below still go by `flags`, so the caller must pass the result back for the next
  // frame.
  for (const [flag, title] of TITLES) if (duiSelect(title, (flags & flag) !== 0)) chosen ^= flag;
  duiNextLine();
  duiPopID();
  // While a widget is hot the board is not asked, so no figure behind a panel opens a tip.
  const actor = curHot.id ? undefined : peekActorFromScreen(player, mouse.x, mouse.y);
  const unit = actor && combat.units.find((one) => one.id === actor.initParams.uid);
  if (!unit) return chosen;
  duiTip(getActorDebugName(player, unit.id));
  for (const [flag, lines] of LINES) if (flags & flag) lines(unit).forEach((line) => duiTip(line));
  return chosen;
}

function statLines({ stats }: Unit): string[] {
  const lines: string[] = [];
  // `StatType[stat]` is the enum's reverse mapping from number to member name, which the property
  // table is asked for. `End` itself is left out.
  for (let stat = 0; stat < StatType.End; stat++) {
    const [value, name] = [stats.get(stat), VQPropTbl.getName(StatType[stat])];
    if (value !== 0 && name) lines.push(`${name} ${value}`);
  }
  return lines;
}
