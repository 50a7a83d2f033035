/*
 * Puts a monster into the scene and builds the list of steps in which the hero fights it. Set-up
 * places the figure and may run again with another record. When the steps are asked for, all
 * rounds are worked out at once, so the steps only play a fight whose end is already known. The
 * base class supplies the blows and both endings, and finds the monster by the id kept in the
 * record.
 */
import type { PointLike } from "../../../../../../engine";
import { DC } from "../../../../manager/DataCenter";
import { VQResUrlEm } from "../../../../VQDefines";
import { VQPropMgr } from "../../../VQProp/VQPropMgr";
import { WorldObjectDirEm } from "../../FakeWorldDefines";
import { VQMapMgr } from "../../map/VQMapMgr";
import { objects } from "../../scope";
import type { Step } from "../../worldObject/BaseComp";
import { face, reveal } from "../commands/CommandComp";
import type { FakeBattleData } from "../records";
import { unawaited } from "../Waits";
import { addMonster, MONSTER_SPEED } from "./monsters";
import { attributeRounds, createHeroStats, fighterOf, fixedRounds, type Round } from "./rounds";
import { ENDLESS_HP, SceneFight } from "./SceneFight";

/** Gathers about the hero before his big strike. */
const BOOM_EFFECT = `${VQResUrlEm.combatVFX}common/charge_glow`;
const BOOM_LINGERS_SECONDS = 0.4;
/** The hero sees the monster go before he walks on. */
const AFTER_WIN_SECONDS = 0.35;

/** A monster on the way, fought in the scene: by fixed rounds, or with `realFight` by attributes. */
export class FakeBattleCmdComp extends SceneFight<FakeBattleData> {
  private _steps: Step[] = [];
  private _appearEffId = 0;
  private _boomEff = 0;
  /** From where the hero will come. Only the first set-up knows: later rooms have been read since. */
  private readonly comer = objects().lastMoveEnd;

  /** It may be given a changed record, until its package is played. */
  override init(data: FakeBattleData): void {
    // `monsterId` is still 0 at the first set-up. Later the old figures must go before the new
    // record is taken, since the monster's id is read from the old one.
    if (this.monsterId) this.removeFigures();
    super.init(data);
    const { monsterId, hide = false, shadowHide } = data;
    const start = this.getMonsterTargetPos();
    const monster = addMonster(monsterId, start, this.owner.mapIndex, { hide, shadowHide });
    this.setMonster(monsterId, monster);
    if (monster && this.comer) face(monster, this.comer);
    if (data.headTopTitle)
      monster?.initComps({ monsterTitle: { id: data.headTopTitle, level: data.stepLv ?? 0 } });
    if (data.appearEff) {
      const path = VQResUrlEm.combatVFX + data.appearEff;
      this._appearEffId = this.addEffect(path, start, data.appearEffScale ?? 1, true);
    }
  }

  /**
   * The base class removes the monster; the two effects are known only here.
   */
  override clear(): void {
    super.clear();
    this.removeFigures();
  }

  /**
   * Steps for a lost fight end with the hero's fall, those for a won one with the big strike and
   * the monster's defeat.
   */
  override getSteps(): Step[] {
    const { realFight, goDieBehitCount, sneakAttack = false } = this.data;
    const hero = fighterOf(createHeroStats(VQPropMgr.getLocalHeroFinalProp()));
    // In a real fight the ship's grade serves as the monster's level.
    const rounds = realFight
      ? attributeRounds(hero, this.monsterAt(DC.getShipGrade()))
      : fixedRounds(hero, goDieBehitCount, sneakAttack);
    // Whoever strikes last has won. There must be at least one round, as the next line reads it
    // untested.
    const last = rounds[rounds.length - 1];
    this._heroAlive = last.byHero;
    this._steps = [];
    if (!this.monster) return this._steps;

    this.addStep(() => this.fillBars(hero));
    if (!sneakAttack) this.addStep(this.approach);
    this.addStep(this.comeForth);
    // Of 5 rounds, 4 are played here; the last is kept back for the ending.
    for (const round of rounds.slice(0, -1)) this.addStep(() => this.strike(round));
    if (!last.byHero) {
      this.addStep(() => this.strike(last));
      this.addStep(this.checkHeroAlive);
      return this._steps;
    }
    this.addStep(() => this.bigStrike(last));
    // Removes nothing yet: it adds a step, which must follow the big strike because the effect's
    // id is set there.
    this.removeBoomEff();
    this.addStep(this.setHeroHpBarVis);
    // The total for the emptied bar: a hero with `atk` 50 gives 5000, one with 0 still gives 100.
    this.addStep(() => this.beatMonster(realFight ? ENDLESS_HP : Math.max(1, hero.atk) * 100));
    this.addStep(() => this.waits.seconds(AFTER_WIN_SECONDS));
    return this._steps;
  }

  /** Where the monster starts. No room has a cell to stand on in its first row or column. */
  getMonsterTargetPos(): PointLike {
    const { startTX, startTY } = this.data;
    const room = VQMapMgr.ins.getRoomBaseDataByMapIndex(this.owner.mapIndex);
    // Without a cell of its own, or without room data, the monster starts at the command's place.
    if (startTX <= 0 || startTY <= 0 || !room) return { x: this.owner.x, y: this.owner.y };
    // The middle of the cell: its top corner touches the walls behind it.
    const [column, row] = [room.startTX + startTX + 0.5, room.startTY + startTY + 0.5];
    // In a room that begins at column 20, `startTX` 3 gives column 23.5.
    return { ...VQMapMgr.ins.getPosByTileGridXY(column, row) };
  }

  setHeroHpBarVis(): void {
    this.hideHeroBar();
    const { bigBDCB } = this.data;
    // Taken off the record before the call, so that it can run only once.
    delete this.data.bigBDCB;
    bigBDCB?.();
  }

  removeBoomEff(): void {
    const linger = async () => {
      await this.waits.seconds(BOOM_LINGERS_SECONDS);
      objects().removeOneObjectById(this._boomEff);
    };
    // Not awaited, so the steps after it go on while the effect lingers.
    this._steps.push(this.createOneStep(() => unawaited(linger()), true));
  }

  private addStep(method: () => unknown): void {
    this._steps.push(this.createOneStep(method));
  }

  /**
   * The monster runs to the command's place, and the hero already faces that place rather than the
   * monster. The step ends when the monster reports its arrival.
   */
  private approach(): Promise<void> | undefined {
    const { monster, owner } = this;
    if (!monster) return undefined;
    reveal(monster);
    const hero = this.getHeroObject();
    if (hero) this.confront(hero, owner);
    // A speed of 0 counts as none given.
    const speed = this.data.speed || MONSTER_SPEED;
    return this.waits.message(monster, "isArrivetargetPos", () => {
      monster.messages.moveData = { movePath: [owner.x, owner.y], action: "run", speed };
    });
  }

  private bigStrike(round: Round): Promise<void> | undefined {
    const hero = this.getHeroObject();
    // Sticks to the hero's own position object, so the glow moves with him.
    if (hero) this._boomEff = this.addEffect(BOOM_EFFECT, hero.pos, 1, false);
    return this.strike(round);
  }

  /** It stays at `pos`, also when that moves. */
  private addEffect(path: string, pos: PointLike, scale: number, playOnceAutoDestroy: boolean) {
    const dir = WorldObjectDirEm.LeftDown;
    const skin = {
      path,
      scale,
      playOnceAutoDestroy,
      dir,
      fixedDir: true,
      isEffect: true,
      zOrder: 1,
    };
    return objects().addOneObject({ skin, stickTo: { pos } }, pos.x, pos.y, this.owner.mapIndex).id;
  }

  private removeFigures(): void {
    // An id of 0 stands for a figure that was never made.
    const ids = [this.data.monsterObjId ?? 0, this._appearEffId, this._boomEff];
    for (const id of ids) objects().removeOneObjectById(id);
  }
}
