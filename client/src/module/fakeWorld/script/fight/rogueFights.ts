/*
 * Plays labyrinth fights whose outcome is settled before the first blow is shown. `init` places
 * the monster, then `getSteps` computes the whole list of rounds and wraps it in steps: the bars,
 * the approach, the blows, the report to `onEnd` and, if the hero lives, the win. The hero's
 * health is read from `FakeRogueObjStatMgr` at the start and lowered there blow by blow. The boss
 * variant adds a health bar on the run screen and opens the exit after a win.
 */
import { StatType } from "../../../../../message/enums";
import { VQMonsterGroupTbl } from "../../../../tbl";
import { HolyBattle } from "../../mgr/FakeHolyBattleMgr";
import { FakeRogueObjStatMgr } from "../../mgr/FakeRogueObjStatMgr";
import { objects } from "../../scope";
import type { Step } from "../../worldObject/BaseComp";
import type { RogueBattleData } from "../records";
import { addMonster } from "./monsters";
import { attributeRounds, type Fighter, type Round } from "./rounds";
import { ENDLESS_HP, SceneFight } from "./SceneFight";

/** A fight in the labyrinth, against the first of a group. The hero's wounds last for the run. */
export class FakeRogueBattleCmdComp extends SceneFight<RogueBattleData> {
  override init(data: RogueBattleData): void {
    super.init(data);
    // `find(Boolean)` skips zero entries, so a group of [0, 7, 9] gives monster 7. Without a group
    // or a monster nothing is set, and `getSteps` then returns no steps.
    const monsterId = VQMonsterGroupTbl.getCfg(data.monsterGroupId)?.monster.find(Boolean);
    if (monsterId)
      this.setMonster(monsterId, addMonster(monsterId, this.owner, this.owner.mapIndex));
  }

  override getSteps(): Step[] {
    const group = VQMonsterGroupTbl.getCfg(this.data.monsterGroupId);
    const hero = heroOfRun();
    if (!group || !this.monster || hero.hp <= 0) return [];
    const rounds = attributeRounds(hero, this.monsterAt(group.monsterLevel, group.attAdj));
    // The last round belongs to the winner, so its side tells whether the hero lives. There must
    // be at least one round, which takes health above 0 on both sides; the hero's was checked
    // above.
    this._heroAlive = rounds[rounds.length - 1].byHero;
    const steps: (() => unknown)[] = [
      () => this.fillBars(hero),
      this.comeForth,
      ...rounds.map((round) => () => this.playRound(round)),
      () => this.data.onEnd?.(this._heroAlive),
    ];
    // His fall ends the run, whose settlement tells it.
    if (this._heroAlive) steps.push(this.win);
    return steps.map((step) => this.createOneStep(step));
  }

  /** The loss is booked before the blow is seen. */
  protected playRound(round: Round): Promise<void> | undefined {
    if (!round.byHero) FakeRogueObjStatMgr.ins.modHeroHp(-Math.ceil(round.info.damage));
    return this.strike(round);
  }

  protected win(): void {
    this.hideHeroBar();
    this.beatMonster(ENDLESS_HP);
  }
}

/** The keeper of a floor. When he gives in, the way down opens. */
export class FakeRogueBossBattleCmdComp extends FakeRogueBattleCmdComp {
  private hpMax = 0;

  /**
   * Undoes what the port's reader set while the keeper stood: the skin is shown again and reaching
   * the port has an effect. The first exit port alone is opened, and without one nothing happens.
   */
  memener(): void {
    const port = this.getWorldObjectById(objects().rogueExitPorts[0]);
    if (!port) return;
    const { skin, interactive } = port.data;
    if (skin) skin.hide = false;
    port.visible = true;
    port.messages.roguePortTrigger = true;
    if (interactive) interactive.disable = false;
    HolyBattle.getRogueMainView()?.initPort?.();
  }

  protected override monsterAt(level: number, adjust?: number): Fighter {
    const boss = super.monsterAt(level, adjust);
    // The floor of 1 keeps the boss alive at the start, so that at least one round is fought. The
    // lessened value serves as both health and maximum, and the bar starts full.
    const hp = Math.max(1, FakeRogueObjStatMgr.ins.lessened(boss.hp, "BOSS"));
    // `getSteps` asks for the monster before any step runs, so the value is there when `fillBars`
    // reads it.
    this.hpMax = hp;
    return { ...boss, hp, hpMax: hp };
  }

  /** The run screen still has the last floor's boss. */
  protected override fillBars(hero: Fighter): void {
    super.fillBars(hero);
    HolyBattle.getRogueMainView()?.dealBossHpBar?.(this.hpMax, this.hpMax);
  }

  protected override playRound(round: Round): Promise<void> | undefined {
    if (round.byHero) HolyBattle.getRogueMainView()?.setBossHpBarVis?.(true);
    return super.playRound(round);
  }

  protected override win(): void {
    super.win();
    HolyBattle.getRogueMainView()?.setBossHpBarVis?.(false);
    this.memener();
  }
}

/**
 * Reads the hero afresh for a fight. `hp` is what earlier fights have left him and may be below
 * `hpMax`; at 0 or less `getSteps` starts no fight.
 */
export function heroOfRun(): Fighter {
  const stats = FakeRogueObjStatMgr.ins;
  const [atk, def] = [StatType.ATK, StatType.DEF].map((stat) => stats.getAttrCurValue(stat));
  const { hp, hpMax } = stats.heroPower;
  return { atk, def, hp, hpMax };
}
