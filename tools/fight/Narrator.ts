/*
 * Turns the records of a fight into lines of Chinese text. Units are introduced first, which fills
 * a map of names by uid; then the records are told one at a time, each action as a heading with
 * its effects indented below. A cast may itself be an effect of another action, so telling actions
 * and telling effects call each other. A summon adds a name in the middle of a fight, so the
 * records have to be told in the order in which they happened. Most names come from the game's
 * tables, which must be loaded by then.
 */
import type { ActorInitParams } from "../../client/message/fight/actorParams";
import {
  ActorType,
  Camps,
  type CastAction,
  CastType,
  DamageEffectFlags,
  PowerChangeFlags,
  PowerType,
  type TurnAction,
  TurnActionType,
  type TurnEffect,
  TurnEffectType,
  type TurnRecord,
} from "../../client/src/module/combat/logic";
import {
  VQBuffTbl,
  VQHQ2Tbl,
  VQMonsterTbl,
  VQNPCPartnerTbl,
  VQPartnerAppearanceTbl,
  VQPetTbl,
  VQSkillTbl,
} from "../../client/src/tbl";

const CAST_WORDS = {
  [CastType.Normal]: "",
  [CastType.Combo]: "连击 ",
  [CastType.HitBack]: "反击 ",
  [CastType.Assist]: "协击 ",
};

/**
 * The words are printed in this order, whatever the values of the flags.
 */
const FLAG_WORDS: [DamageEffectFlags, string][] = [
  [DamageEffectFlags.Critical, "暴击"],
  [DamageEffectFlags.Block, "格挡"],
  [DamageEffectFlags.Restrain, "克制"],
  [DamageEffectFlags.LifeSteal, "吸血"],
];

/** Tells a fight from its turn records alone, as the playback has to. */
export class Narrator {
  /**
   * Lasts for the whole fight. Names have to be stored under positive uids, because `who` looks up
   * the absolute value.
   */
  private readonly names = new Map<number, string>();

  /** `tellsRage`: also the rage and energy that come by themselves. */
  constructor(private readonly tellsRage: boolean) {}

  introduce(camp: Camps, records: readonly ActorInitParams[]): void {
    for (const record of records) this.name(camp, record.uid, nameOf(record));
  }

  /** A soul goes by its hero's name. */
  who(uid: number): string {
    // -12 finds the name kept under 12; if there is none, the answer is `#-12`, with the sign.
    return this.names.get(Math.abs(uid)) ?? `#${uid}`;
  }

  /** The passives that a unit takes up one after the other share a line. */
  tell({ turn, actions }: TurnRecord): string[] {
    const lines: string[] = [];
    actions.forEach((action, at) => {
      if (!isPlainPassive(action)) {
        lines.push(...this.tellAction(action, labelOf(turn)));
        return;
      }
      const before = actions[at - 1];
      // Opens a line when a run of passives begins or passes to another unit. The first action has
      // none before it and so opens one too; without that, the appending below would have no line
      // of its own to add to.
      if (!isPlainPassive(before) || before.uid !== action.uid)
        lines.push(`${labelOf(turn)} ${this.who(action.uid)} 被动 `);
      lines[lines.length - 1] += skillName(action.skill);
    });
    return lines;
  }

  /** A turn that a hold takes away leaves no record. */
  tellLostTurn(turn: number, uid: number, hold: string): string {
    return `${labelOf(turn)} ${this.who(uid)} ${hold}，不能行动`;
  }

  private name(camp: Camps, uid: number, name: string): void {
    const full = `${camp === Camps.Blue ? "蓝" : "红"}·${name}`;
    // The prefix also catches names that already carry a number: with 红·狼 and 红·狼2 in the map, the
    // next one becomes 红·狼3.
    const namesakes = [...this.names.values()].filter((other) => other.startsWith(full)).length;
    this.names.set(uid, namesakes > 0 ? `${full}${namesakes + 1}` : full);
  }

  private tellAction(action: TurnAction, label: string): string[] {
    // Effects are told before the heading is built, so a unit summoned among them already has its
    // name there. Each level of nesting adds the indent again, which moves a cast within a cast
    // further to the right.
    const effects = this.tellEffects(action).map((line) => `         ${line}`);
    switch (action.type) {
      case TurnActionType.RoundBegin:
        return ["", `━━━━ 第${action.round}回合 ━━━━`, ...effects];
      case TurnActionType.TriggerBuff:
        return [`${label} ${this.who(action.uid)} 触发`, ...effects];
      case TurnActionType.Cast:
        return [`${label} ${this.tellCast(action)}`, ...effects];
    }
  }

  private tellCast({ uid, castType, skill, targetID, initTargetID }: CastAction): string {
    // Two different targets mean that another unit stepped in: the actual target is told as taking
    // the blow for the first one.
    const cover =
      targetID === initTargetID ? "" : `，${this.who(targetID)} 替 ${this.who(initTargetID)} 挡下`;
    return `${this.who(uid)} ${uid < 0 ? "灵宝 " : CAST_WORDS[castType]}${skillName(skill)}${cover}`;
  }

  /** What a shield takes stands in the line of its hit, and what the fallen lose goes without saying. */
  private tellEffects(action: TurnAction): string[] {
    // Starts empty for each action, so a unit that fell in an earlier action is not silenced here.
    const fallen = new Set<number>();
    return action.effects.flatMap((effect, at, effects) => {
      // An effect that carries `unclampedHP` is always passed on to be told, and it settles
      // whether its target stands. At -50 the target counts as fallen and its later effects
      // without that field are dropped; a heal to 20 lets them be told again.
      if ("unclampedHP" in effect) {
        if (effect.unclampedHP > 0) fallen.delete(effect.targetUID);
        else fallen.add(effect.targetUID);
      } else if (fallen.has(effect.targetUID) || tellAbsorbed(effect, effects[at + 1])) {
        return [];
      }
      // The pair is seen from both sides: the shield's effect was dropped because its hit comes
      // next, and the hit now looks back to fetch the words about it.
      return this.tellEffect(effect, action, tellAbsorbed(effects[at - 1], effect));
    });
  }

  private tellEffect(effect: TurnEffect, action: TurnAction, absorbed: string): string[] {
    const who = this.who(effect.targetUID);
    switch (effect.type) {
      case TurnEffectType.Damage: {
        // A dodge and a disappearance return early, so neither shows a number or the health that
        // is left.
        if (effect.flags & DamageEffectFlags.Dodge) return [`${who} 闪避`];
        if (effect.flags & DamageEffectFlags.NoFloatText) return [`${who} 消失`];
        const end = effect.flags & DamageEffectFlags.Kill ? " 倒下" : "";
        // Damage with a `skillOrBuffID` of 0 is told as thrown back.
        const cause = effect.skillOrBuffID ? causeOf(effect, action) : " 反弹";
        return [
          `${who} -${effect.damage}${cause}${wordsOf(effect.flags)}${absorbed}  ${effect.hp}/${effect.hpMax}${end}`,
        ];
      }
      case TurnEffectType.Heal:
        // The health may exceed the maximum here: 1100 of 1000 is shown as 1000/1000.
        return [
          `${who} +${effect.heal}${causeOf(effect, action)}${wordsOf(effect.flags)}  ${Math.min(effect.unclampedHP, effect.hpMax)}/${effect.hpMax}`,
        ];
      case TurnEffectType.BuffBegin: {
        const layers = effect.layer > 1 ? `×${effect.layer}` : "";
        const buffTime = VQBuffTbl.getCfg(effect.buffID)?.buffTime;
        // A `buffTime` of 3 and a `life` of 1 leave 2 rounds. With no `buffTime`, or 0, no time is
        // told.
        const left = buffTime ? ` ${buffTime - effect.life}回合` : "";
        return [`${who} 获得 [${buffName(effect.buffID)}]${layers}${left}`];
      }
      case TurnEffectType.BuffEnd:
        return [`${who} 失去 [${buffName(effect.buffID)}]`];
      case TurnEffectType.PowerChanged: {
        const isShield = effect.flags & PowerChangeFlags.Shield;
        // A change without flags is told only when the narrator was asked for rage; one of 0 is
        // left out in either case.
        if (effect.delta === 0 || !(effect.flags || this.tellsRage)) return [];
        const what = isShield ? "护盾" : effect.powerType === PowerType.Rage ? "怒气" : "能量";
        return [`${who} ${what} ${effect.delta > 0 ? "+" : ""}${effect.delta} → ${effect.value}`];
      }
      case TurnEffectType.Summon:
        // The name has to be stored before the line below asks for it.
        this.name(effect.camp, effect.targetUID, VQMonsterTbl.getCfg(effect.monsterID)?.name ?? "");
        return [
          `${this.who(effect.targetUID)} 出现在${effect.pos + 1}号位  ${effect.unitInfo.hp}/${effect.unitInfo.hpMax}`,
        ];
      case TurnEffectType.Cast:
        return this.tellAction(effect.cast, "");
    }
  }
}

function nameOf(record: ActorInitParams): string {
  // A hero's record brings its own name. The others are looked up, and a missing row gives an
  // empty name, so that only the side is shown.
  switch (record.type) {
    case ActorType.Hero:
      return record.name;
    case ActorType.Pet:
      return VQPetTbl.getCfg(record.cfgID)?.name ?? "";
    case ActorType.Monster:
    case ActorType.GuildBoss:
      return VQMonsterTbl.getCfg(record.cfgID)?.name ?? "";
    case ActorType.NPC:
      return VQNPCPartnerTbl.getCfg(record.cfgID)?.name ?? "";
    case ActorType.Ghost:
      return VQHQ2Tbl.getCfg(record.cfgID)?.name ?? "";
    case ActorType.Partner:
      return VQPartnerAppearanceTbl.getCfg(record.apprID)?.name ?? "";
  }
}

function labelOf(turn: number): string {
  return `${turn}.`.padStart(4);
}

/** A passive that does nothing but give its own unit buffs. */
function isPlainPassive(action: TurnAction | undefined): action is CastAction {
  // A passive without effects counts as well, since `every` holds for an empty list.
  return (
    action?.type === TurnActionType.Cast &&
    Boolean(VQSkillTbl.getCfg(action.skill)?.isPassive) &&
    action.effects.every(
      ({ type, targetUID }) => type === TurnEffectType.BuffBegin && targetUID === action.uid,
    )
  );
}

/** Empty unless the first is what a shield took of the second. */
function tellAbsorbed(shield: TurnEffect | undefined, hit: TurnEffect | undefined): string {
  // A `delta` of -30 that leaves a `value` of 70 reads 护盾挡下 30，余 70. A loss of shield not directly
  // followed by a hit on the same unit gives nothing here and is told on a line of its own.
  return shield?.type === TurnEffectType.PowerChanged &&
    shield.flags & PowerChangeFlags.Shield &&
    shield.delta < 0 &&
    hit?.type === TurnEffectType.Damage &&
    hit.targetUID === shield.targetUID
    ? `（护盾挡下 ${-shield.delta}，余 ${shield.value}）`
    : "";
}

function skillName(id: number): string {
  return `「${VQSkillTbl.getCfg(id)?.name}」(${id})`;
}

function buffName(id: number): string {
  return VQBuffTbl.getCfg(id)?.name ?? String(id);
}

/** Nothing for what the cast itself does. */
function causeOf({ skillOrBuffID: id }: { skillOrBuffID: number }, action: TurnAction): string {
  return action.type === TurnActionType.Cast && action.skill === id ? "" : ` [${buffName(id)}]`;
}

function wordsOf(flags: DamageEffectFlags): string {
  return FLAG_WORDS.map(([flag, word]) => (flags & flag ? ` ${word}` : "")).join("");
}
