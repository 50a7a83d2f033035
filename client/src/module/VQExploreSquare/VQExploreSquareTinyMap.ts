/*
 * Draws a small plan of the square and keeps it in step with the hero and the events while it is
 * visible. Turning it visible starts a frame loop, in which update looks for a new hero, adds an
 * icon for each event that has a place but no icon yet, and moves the shaking icons and pulsing
 * effects. Icons, effects and the shake list are keyed by the event's guid, and removeOneObj takes
 * it out of all three. World points become map points through toMap, which needs the origin and
 * scale set by drawRoom. At the end, clear gives back the hero's handler and destroys the nodes.
 */
import {
  clamp,
  clock,
  DisplayNode,
  Handler,
  loader,
  Point,
  releaseOwner,
  timer,
  type UILoader,
} from "../../../../engine";
import { Sex } from "../../../message/enums";
import type { squareEvent } from "../../../message/vq/playModeData";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { ResManager } from "../../manager/ResManager";
import { VqExplorTriggeredBossTbl, VQMonsterTbl } from "../../tbl";
import { FakeWorldGridWH, WorldObjectDirEm } from "../fakeWorld/FakeWorldDefines";
import { posOfCell } from "../fakeWorld/map/grid";
import { isBossEvent, VQSquareDataMgr } from "../fakeWorld/mgr/VQSquareDataMgr";
import { objects, world } from "../fakeWorld/scope";
import { portraitURL } from "../VQChapterShow/portraitURL";
import { drawFloorPlan } from "./floorPlan";

const ICON_SIDE = 104;
const EFFECT = { side: 420, scale: 0.6, duraMs: 1200, waitMs: 900 };
const SHAKE = { degrees: 14, degreesPerMs: 0.09 };
/** A small square is not blown up, and in a large one the icons stay apart. */
const SCALE = { least: 0.5, most: 0.7 };
const BACKDROP = "#0B1C28";

/**
 * The way in which a shaking icon turns at the moment, 1 or -1. An icon without it stands still.
 */
type Icon = UILoader & { vq_dir?: number };

/** It plays for `dura` and rests for `wait`, in milliseconds. */
interface EventEffect {
  eff: UILoader | null;
  dura: number;
  wait: number;
}

/** The plan of the square, in the scene's place. The hero stays in the middle and the map moves under him. */
export class VQExploreSquareTinyMap {
  /**
   * Has to be declared before the layers, since their initialisers add them to it in the order of
   * declaration.
   */
  readonly container = new DisplayNode();
  readonly _whatIcon = "dynamic/VQAfkIcon/what.png";
  readonly _objMap = new Map<string, Icon>();
  readonly _evtEffs = new Map<string, EventEffect[]>();
  readonly _shakeObjGuid: string[] = [];
  /**
   * Later layers lie over earlier ones: the effects cover the icons, and the hero covers both.
   */
  readonly _mapContainer = this.container.addChild(new DisplayNode());
  readonly _effContainer = this.container.addChild(new DisplayNode());
  readonly _heroContainer = this.container.addChild(new DisplayNode());
  readonly _heroImg = this._heroContainer.addChild(new DisplayNode());
  readonly _heroPos = new Point();
  _roomStartX = 0;
  _roomStartY = 0;
  _scale = 1;

  /** The world's point from which the events' places count. */
  private readonly firstCell = new Point();
  private heroId = 0;
  private posHandler: Handler | undefined = undefined;

  /** The origin of `_maxGrandfather` is the middle of `_mapStage`. */
  constructor(
    readonly _mapStage: DisplayNode,
    readonly _maxGrandfather: DisplayNode,
    readonly _needChangeVisDisObj: DisplayNode,
  ) {
    const { container } = this;
    const { width, height } = _mapStage;
    container.visible = container.mouseEnabled = false;
    container.graphics.drawPoly([0, 0, width, 0, width, height, 0, height], BACKDROP);
    // From here on (0, 0) of the container is the upper left corner of the stage, which is what
    // onPosChange reckons with.
    _maxGrandfather.addChild(container).setXY(-width / 2, -height / 2);
    const head = `dynamic/icon/head/${DC.selfVo.sex === Sex.Male ? "探宝少年" : "探宝姑娘"}.png`;
    standAt(this._heroImg.addChild(iconOf(head)), 0, 0);
    // Sets the origin and scale for toMap, so it has to run before the first update places
    // anything. Without a room the origin stays 0, 0 and the scale 1.
    this.drawRoom();
    E.ins.on(EventName.VQ_EXPLORE_SQUARE_REMOVE_ONE, this, this.removeOneObj);
  }

  get visible(): boolean {
    return this.container.visible;
  }
  set visible(visible: boolean) {
    this.container.visible = visible;
    // Exactly one of the two is shown at a time.
    this._needChangeVisDisObj.visible = !visible;
    if (visible) timer.frameLoop(1, this, this.update);
    else timer.clear(this, this.update);
    // Brings the map up to date at once instead of a frame later.
    if (visible) this.update();
  }

  clear(): void {
    // Stops the frame loop before the icons go, and shows the scene's object again.
    this.visible = false;
    this.removeHandler(this.posHandler);
    // A Map may lose the current key while its keys are being walked, so no copy is needed.
    for (const guid of this._objMap.keys()) this.removeOneObj({ guid });
    this._evtEffs.clear();
    releaseOwner(this);
    this.container.destroy();
  }

  createOneObj(guid: string, skin: string, x: number, y: number): void {
    const icon: Icon = standAt(iconOf(skin), x, y);
    // Who stands nearer hides who stands behind.
    const behind = [...this._objMap.values()].filter((other) => other.y <= icon.y);
    // The index is the number of icons that stand no nearer. Between icons at 10 and 30, a new one
    // at 20 gets index 1; of two at the same height, the later one lies in front. This holds
    // because all icons are equally tall and only icons are children of this layer.
    this._mapContainer.addChildAt(icon, behind.length);
    this._objMap.set(guid, icon);
    if (skin !== this._whatIcon) return;
    icon.vq_dir = 1;
    this._shakeObjGuid.push(guid);
  }

  /**
   * Serves the removal event as well as clear. A guid without an icon is passed over, so a
   * repeated removal does nothing.
   */
  removeOneObj({ guid }: Pick<squareEvent, "guid">): void {
    const icon = this._objMap.get(guid);
    if (!icon) return;
    this.noShakeNoShake(guid);
    icon.destroy();
    this._objMap.delete(guid);
    for (const effect of this._evtEffs.get(guid) ?? []) {
      effect.eff?.dispose();
      effect.eff = null;
    }
    this._evtEffs.delete(guid);
  }

  createOneEffect(
    guid: string,
    x: number,
    y: number,
    dura: number,
    wait: number,
    pkgName: string,
    resName: string,
  ): UILoader {
    const { side, scale } = EFFECT;
    const eff = loader("", { width: side, height: side, scale, visible: false }).create();
    // One guid may carry several effects, so the new one is added to those it has.
    this._evtEffs.set(guid, [...(this._evtEffs.get(guid) ?? []), { eff, dura, wait }]);
    ResManager.getFguiRes(eff, pkgName, resName, () => {
      // The resource may come after the event has been removed. Its image is then disposed here
      // instead of being added to the layer, where nothing would take it away.
      if (this._evtEffs.has(guid)) standAt(this._effContainer.addChild(eff), x, y);
      else eff.dispose();
    });
    return eff;
  }

  noShakeNoShake(guid: string): void {
    const at = this._shakeObjGuid.indexOf(guid);
    const icon = this._objMap.get(guid);
    if (at >= 0) this._shakeObjGuid.splice(at, 1);
    if (icon) icon.rotation = 0;
  }

  /**
   * Shifts all three layers alike, so that the hero's point falls on the middle of the stage. On a
   * stage 600 wide with the hero at 400, the layers stand at -100 and his image at -100 + 400 =
   * 300. Without a hero the last known position is kept.
   */
  onPosChange(): void {
    const hero = objects().getFirstHeroObj();
    if (hero) this._heroPos.setTo(hero.x, hero.y);
    const [x, y] = this.toMap(this._heroPos.x, this._heroPos.y);
    const { width, height } = this._mapStage;
    for (const layer of [this._mapContainer, this._effContainer, this._heroContainer])
      layer.setXY(width / 2 - x, height / 2 - y);
    this._heroImg.setXY(x, y);
  }

  onDirChange(): void {
    const hero = objects().getFirstHeroObj();
    if (!hero) return;
    const looksLeft =
      hero.dir === WorldObjectDirEm.LeftDown || hero.dir === WorldObjectDirEm.LeftUp;
    // Turns the image only when its side differs from the hero's, so repeated calls do not flip it
    // back and forth. Changing just the sign keeps its size.
    if (looksLeft !== this._heroImg.scaleX < 0) this._heroImg.scaleX *= -1;
  }

  /** A hero who has left has ended his handlers himself. */
  removeHandler(handler: Handler | undefined): void {
    if (!handler) return;
    if (objects().getOneObjectById(this.heroId)?.removeRefreshCompHandler("pos", handler))
      handler.recover();
  }

  private update(): void {
    this.followHero();
    this.onDirChange();
    // An event whose place is still null gets no icon from showEvent, so it is tried again on the
    // next frame.
    for (const event of VQSquareDataMgr.ins.events)
      if (!this._objMap.has(event.guid)) this.showEvent(event);
    for (const guid of this._shakeObjGuid) shake(this._objMap.get(guid));
    // All effects run on the same clock. With 1200 ms of play and 900 of rest, 5000 % 2100 = 800
    // is visible and 5600 % 2100 = 1400 is not.
    for (const { eff, dura, wait } of [...this._evtEffs.values()].flat())
      if (eff) eff.visible = clock.elapsed % (dura + wait) < dura;
  }

  private followHero(): void {
    const hero = objects().getFirstHeroObj();
    if (!hero || hero.id === this.heroId) return;
    // Has to come before heroId changes, because removeHandler finds the former hero by that id.
    this.removeHandler(this.posHandler);
    this.heroId = hero.id;
    this.posHandler = Handler.create(this, this.onPosChange, [], false);
    hero.registerRefreshCompHandler("pos", this.posHandler);
    this.onPosChange();
  }

  /** A boss is a mystery until he is found. An event gets its place from the scene. */
  private showEvent(event: squareEvent): void {
    const { guid, id, activate } = event;
    if (event.x === null || event.y === null) return;
    const [x, y] = this.toMap(this.firstCell.x + event.x, this.firstCell.y + event.y);
    const isBoss = isBossEvent(event);
    // A boss event's id names a row of the triggered bosses, which leads to the monster; any other
    // event's id is the monster itself.
    const monsterId = isBoss ? (VqExplorTriggeredBossTbl.getCfg(id)?.bossId ?? 0) : id;
    const face = portraitURL(VQMonsterTbl.getCfg(monsterId)?.name);
    this.createOneObj(guid, isBoss && !activate ? this._whatIcon : face, x, y);
    if (!isBoss || !activate) return;
    // Puts the middle of the effect on the middle of the icon. The effect is 420 * 0.6 = 252 high
    // and the icon 104, so its foot lies (252 - 104) / 2 = 74 lower.
    const foot = y + (EFFECT.side * EFFECT.scale - ICON_SIDE) / 2;
    this.createOneEffect(
      guid,
      x,
      foot,
      EFFECT.duraMs,
      EFFECT.waitMs,
      "VQEffectBossAppear",
      "Effect",
    );
  }

  private drawRoom(): void {
    const room = world().vqMapMgr.getRoomDataByRoomId(VQSquareDataMgr.ins.roomId);
    if (!room) return;
    const { startTX, startTY, xGNum, yGNum } = room;
    const first = posOfCell(startTX, startTY);
    // The room is a diamond on the screen: each column and each row adds half a cell's width. 10
    // by 6 cells are 8 cell widths across.
    const width = ((xGNum + yGNum) * FakeWorldGridWH.w) / 2;
    this.firstCell.setTo(first.x, first.y);
    // The left end is the corner below the last row, and the upper end is the first cell. Together
    // they make the map's origin.
    [this._roomStartX, this._roomStartY] = [posOfCell(startTX, startTY + yGNum).x, first.y];
    // On a stage 500 wide, a room of 400 would give 1.25 and is held at 0.7, while one of 2000
    // would give 0.25 and is raised to 0.5.
    this._scale = clamp(this._mapStage.width / width, SCALE.least, SCALE.most);
    drawFloorPlan(this._mapContainer.graphics, room, (x, y) => this.toMap(x, y));
  }

  private toMap(x: number, y: number): [x: number, y: number] {
    return [(x - this._roomStartX) * this._scale, (y - this._roomStartY) * this._scale];
  }
}

const iconOf = (url: string): UILoader =>
  loader(url, { width: ICON_SIDE, height: ICON_SIDE }).create();

/** On the middle of its lower edge, about which it turns. */
function standAt(image: UILoader, x: number, y: number): UILoader {
  return image.set({ pivotX: 0.5, pivotY: 1, x: x - image.width / 2, y: y - image.height });
}

function shake(icon: Icon | undefined): void {
  if (!icon?.vq_dir) return;
  // The turn depends on the time passed and not on the number of frames. In 16 ms it is 1.44
  // degrees: from 13.5 the sum is 14.94, so the icon stops at 14 and swings back from there.
  const turned = icon.rotation + icon.vq_dir * SHAKE.degreesPerMs * clock.delta;
  icon.rotation = clamp(turned, -SHAKE.degrees, SHAKE.degrees);
  if (Math.abs(turned) >= SHAKE.degrees) icon.vq_dir = -Math.sign(turned);
}
