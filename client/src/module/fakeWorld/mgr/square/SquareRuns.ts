/*
 * Makes the hero and the other figures walk, act and face each other, and moves the view, as
 * promises that a caller can string together with `await`. Each move hands `waits` a function, and
 * goes on when the object's message has come or the seconds are over. Figures are looked up by id
 * when their move begins, and one that has gone is passed over without an error.
 */
import { lerp, type PointLike } from "../../../../../../engine";
import { UI_BehaviorBar } from "../../../../../res/ui/VQMain/behaviorBar";
import { Utils } from "../../../../utils/Utils";
import { FACING_SIGNS, FakeWorldGridWH, FakeWorldLayerTypeEm } from "../../FakeWorldDefines";
import { objects, world, worldMgr } from "../../scope";
import { act, face, reveal } from "../../script/commands/CommandComp";
import { runSteps } from "../../script/runSteps";
import { unawaited, Waits } from "../../script/Waits";
import type { WorldObject } from "../../worldObject/WorldObject";
import { FakeSquarePrivilegeMgr } from "./FakeSquarePrivilegeMgr";
import { SquareEvents } from "./SquareEvents";

const RUN_SPEED = { plain: 900, fast: 1800 };
const { w, h } = FakeWorldGridWH;

/** The moves of which the square's events are made. Each fails with `Abandoned` when the square is left. */
export class SquareRuns extends SquareEvents {
  protected waits = new Waits();

  /** By the direction in which the target lies: the hero stops short of it. */
  private readonly _moveToTargetOffset = FACING_SIGNS.map(([x, y]) => [(-x * w) / 2, (-y * h) / 2]);
  /**
   * A factor on the half cell above: at 1 a target to the right, of sign [1, 0], is approached to
   * x - w / 2; at 0 the hero would walk onto it.
   */
  private readonly _runOffset = 1;

  /**
   * The id is kept from before the walk, for the object may carry another one after it; then its
   * steps are not run.
   */
  async runOneRun(obj: WorldObject): Promise<void> {
    const { id } = obj;
    await this.runThreeRun(id);
    if (obj.id === id) await runSteps(obj);
  }

  async runTwoRun(datas: readonly { action: string; objId: number }[]): Promise<void> {
    for (const { action, objId } of datas) {
      const object = objects().getOneObjectById(objId);
      if (object) await this.waitSomeAction(object, action);
    }
  }

  /**
   * Without a hero or a target it ends at once, and `runOneRun` still goes on to the steps. The
   * target's place is read before the walk, so he turns to where it stood then.
   */
  async runThreeRun(targetId: number): Promise<void> {
    const [hero, target] = [objects().getFirstHeroObj(), objects().getOneObjectById(targetId)];
    if (!hero || !target) return;
    const { x, y } = target;
    const [dx, dy] = this._moveToTargetOffset[Utils.getDirByPos(hero.x, hero.y, x, y)];
    await this.waitSomeRun(hero, [x + dx * this._runOffset, y + dy * this._runOffset]);
    face(hero, { x, y });
  }

  async runFourRun(srcId: number, targetId: number, offset: number): Promise<void> {
    const [source, target] = [srcId, targetId].map((id) => objects().getOneObjectById(id));
    if (!source || !target) return;
    const { x, y } = placeBefore(target, offset);
    await this.waitSomeRun(source, [x, y]);
  }

  /** The bar fills while the hero's action plays. It takes the place of his name, close over his head. */
  showHeroActionBar(action: string, word: string): void {
    const hero = objects().getFirstHeroObj();
    if (!hero) return;
    const { id } = hero;
    hero.messages.titleShow = false;
    const bar = world().getLayer(FakeWorldLayerTypeEm.PopInfo).addChild(UI_BehaviorBar.create());
    bar.m_state.text = word;
    bar.setXY(hero.x - bar.width / 2, hero.y - bar.height - (hero.data.skin?.height ?? 0));
    // Without a duration, or with one of 0, the bar takes one second.
    const seconds = hero.getCompValByCompFuncKey("getSkinActionDura", [action]) || 1;
    const fill = (part: number) => (bar.m_bar.value = part * bar.m_bar.max);
    fill(0);
    // The hero is looked up anew, as he may have gone while the bar was filling.
    const end = () => {
      bar.dispose();
      const shown = objects().getOneObjectById(id);
      if (shown) shown.messages.titleShow = true;
    };
    // `finally` clears the bar and brings back the name also when the wait fails because the
    // square is left.
    unawaited(this.waits.seconds(seconds * worldMgr().timeScale, fill).finally(end));
  }

  waitSomeAction(obj: WorldObject, action: string): Promise<void> {
    return this.waits.message(obj, "isActionStopped", () => {
      reveal(obj);
      act(obj, action, false);
    });
  }

  /**
   * An object that stands exactly on the first point gets no move; awaiting the null goes on at
   * once.
   */
  waitSomeRun(obj: WorldObject, points: readonly number[]): Promise<void> | null {
    if (obj.x === points[0] && obj.y === points[1]) return null;
    const speed = FakeSquarePrivilegeMgr.ins.isCanMoveFast() ? RUN_SPEED.fast : RUN_SPEED.plain;
    return this.waits.message(obj, "isArrivetargetPos", () => {
      obj.messages.moveData = { movePath: points, speed, action: null };
    });
  }

  /** Moves the view, in `dura` milliseconds. */
  waitTween(dura: number, scale: number, x: number, y: number): Promise<void> {
    // Scale and pivot are read once, before the first frame, so that each frame reckons from the
    // start and not from the frame before. The view slows towards its end: at half the time 1 -
    // 0.5 ** 3 = 0.875 of the way is done.
    const { root } = world();
    const { scaleX, pivotX, pivotY } = root;
    return this.waits.seconds(dura / 1000, (part) => {
      const eased = 1 - (1 - part) ** 3;
      root.setScale(lerp(scaleX, scale, eased));
      root.setPivot(lerp(pivotX, x, eased), lerp(pivotY, y, eased));
    });
  }
}

/** So many cells in front of it, towards the player. */
export const placeBefore = ({ x, y }: PointLike, offset: number): PointLike => ({
  x: x - w * offset,
  y: y + h * offset,
});
