/*
 * Runs the slingshot screen: it starts a draw, flies the dog through floating bones and plays the
 * prizes the server has drawn. A pull or a button goes through payment to the request, which locks
 * input and shoots; the flight ends in land, and dugOut waits until the answer is there. The
 * answer is kept in result, which marks a round as still playing, and resetGame closes the round
 * by clearing the yard and unlocking input. Bites decide the score and the texts, while the prizes
 * come from the result. With skipping on, the answer goes straight to the results.
 */
import {
  chance,
  clamp,
  clock,
  lerp,
  NodeEvent,
  ParticleTrail,
  type Pointer,
  timer,
} from "../../../../engine";
import { enumInvZ7Z8Str } from "../../../message/enums";
import type { LotteryMsg } from "../../../message/game/TreasureHuntMsg";
import { SCENE, UI_VQFlipFootballView, VQFlipDog } from "../../../res/ui/VQFlipFootball";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { type ItemPair, VQGachaAddSettingTbl, VQGachaAddTbl, VQGachaGeneralTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { VQResUrlEm } from "../../VQDefines";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { onceCovered } from "../VQGacha/onceCovered";
import { payableCost, payForDraw, sendDraw } from "../VQGacha/payment";
import { playsDraws } from "../VQGacha/playsDraws";
import { prizesOf } from "../VQGacha/prizes";
import { DrawKind, DrawPool } from "../VQGacha/rules";
import { SALE_EVENTS, showSale } from "../VQGacha/sale";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { Flipfootballstate } from "./EnumPhysics";
import { layOut } from "./field";
import { FilpAim } from "./FilpAim";
import { FilpBone } from "./FilpBone";
import { FilpBungee, type Shot } from "./FilpBungee";
import type { FilpCollision } from "./FilpCollision";
import { DogState, FilpDog } from "./FilpDog";
import type { Law, PointXY } from "./physics";
import { PhysicsEngine } from "./PhysicsEngine";
import { AddType, catches } from "./rules";
import { alongAngle } from "./ropes";
import { VQFlipDigEffect } from "./VQFlipDigEffect";
import { VQFlipGachaEffect } from "./VQFlipGachaEffect";

/**
 * Draw types count from 1, while cost and request take drawType - 1: type 1 is option 0, type 3 is
 * option 2.
 */
const [ONE, MANY] = [1, 3];
/** The pools whose results are played here. */
const TREASURES = 3;

/** Units and seconds. */
const GRAVITY = 1900;
const WALL = { left: 24, right: 1056, top: 300 };
/** So far he sinks into the earth where he digs. */
const DIG_DEPTH = 34;
const FULL = 10_000;
const PER_CENT = 100;
/** Every bite gives him new strength. */
const BITE_LEAP = 320;
const FULL_LEAP = 3;
/** The share of his way along the ground that it takes from him in a second. */
const GROUND_FRICTION = 4;
const SOFT_GROUND = 0.65;

/** Whoever rolls about for so long has landed. */
const LONGEST_FLIGHT_MS = 7000;
const LEAST_DIG_MS = 780;
/**
 * The first is the weight of the newest finger speed, the second the speed below which a flick
 * counts as standing still.
 */
const FLICK = { smoothing: 0.4, least: 60 };

/** His belly, in the area by which one takes him. */
const DOG_MIDDLE = 0.62;
const SPARK = `${VQResUrlEm.combatVFX}shapes/light_spark.png`;
const BOUNCE_SOUND = 10046;
const BOUNCE_LEAST = 260;
const DOG_GROUP = "dog";
const RIGHT_ANGLE = 90;

/** A dog on a slingshot among bones: wherever he lands he digs, and what he finds the server has drawn. */
export class VQFlipFootballView extends FUIBase<UI_VQFlipFootballView> {
  static override ui = UI_VQFlipFootballView;

  protected override readonly follows = SALE_EVENTS;

  readonly cfgId = DrawPool.Treasure;
  readonly cfg = VQGachaGeneralTbl.getCfg(this.cfgId)!;
  bungee!: FilpBungee;
  /**
   * One engine moves both the dog and the bones, so its laws tell them apart by group.
   */
  readonly hog = new PhysicsEngine();
  filpDog!: FilpDog;
  readonly filpBoneGroup = "bone";
  private readonly setting = VQGachaAddSettingTbl.getCfg()!;
  /** Left, right, top, the floor now, and the floor at rest. */
  readonly wallPos: [number, number, number, number, number];
  effect!: VQFlipDigEffect;
  effect2!: VQFlipGachaEffect;
  tmpScore = 0;
  eatNum = 0;
  clickType = 0;
  readonly eatArrId = [10039, 10040, 10041, 10042, 10043];

  /** From a draw that has been sent to its result on the screen, taps do nothing. */
  _canClick = true;
  /**
   * Set when the server's answer is taken and cleared in onRewardEndAni; while it is set, a round
   * still has prizes to show.
   */
  private result: LotteryMsg | undefined;
  private bones: FilpBone[] = [];
  private aim!: FilpAim;
  private trail: ParticleTrail | undefined;
  /** How the pad was drawn when a shot had to wait for a confirmation. */
  private pull: PointXY | undefined;
  /** What he has caught and not shown yet. */
  private caught: ItemPair[] = [];
  private flightFrom = 0;
  /** Of the last frame, by which one hears him bounce. */
  private lastSpeed: readonly [vx: number, vy: number] = [0, 0];

  constructor() {
    super();
    // The floor is measured up from the bottom of the scene. It is stored twice because land
    // lowers the fourth entry and resetGame restores it from the fifth.
    const ground = SCENE.height - this.setting.bottomheight;
    this.wallPos = [WALL.left, WALL.right, WALL.top, ground, ground];
  }

  private get skips(): boolean {
    return this.ui.m_btn_skip.selected;
  }

  /** From the shot to its prizes, whatever the switch has been set to meanwhile. */
  private get isShot(): boolean {
    return this.ui.m_c1.selectedIndex === 1;
  }

  /** Shared with the other screen of this pool, and with the view of results. */
  private get localKey(): string {
    return `VQGacha${this.cfgId}`;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_one.onClick(this, () => this.onButton(ONE));
    ui.m_btn_many.onClick(this, () => this.onButton(MANY));
    ui.m_btn_skip.onChanged(this, () => LocalUtil.setAnyLocal(this.localKey, this.skips));
    ui.m_btn_rate.onClick(this, this.showRates);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_scene.on(NodeEvent.DOWN, this, this.onSceneDown);
    ui.m_effect2.onClick(this, () => this.result && this.endAtOnce(this.result));

    this.bungee = new FilpBungee(ui.m_bungee, {
      // Before isInit is set the yard has no bones yet, so a pull has to wait for buildScene.
      canPull: () => this._canClick && this.filpDog.isInit,
      onAim: (shot) => {
        this.justDogPos();
        this.aim.show(shot, this.filpDog.collision);
      },
      onLoose: (pull) => this.onLoose(pull),
      onFire: (shot) => this.fly(shot),
    });
    this.bungee.onAwake();
    this.effect = new VQFlipDigEffect(ui.m_effect);
    this.effect2 = new VQFlipGachaEffect(ui.m_effect2);
    this.filpDog = new FilpDog(ui.m_air.addChild(VQFlipDog.create()));
    // Coming to rest is one way into land; the time limit in onFrame is the other.
    this.filpDog.collision.onRest = () => this.land();
    this.startScene();
    // Made after startScene has pushed gravity and air, because the aim is handed the very laws by
    // which he flies.
    this.aim = new FilpAim(ui, this.hog.laws);
  }

  override onEnable(): void {
    const { ui } = this;
    ui.m_btn_back.visible = !this.pageCtrl;
    E.ins.on(EventName.GACHA_MSG_S2C, this, this.onGachaS2C);
    timer.frameLoop(1, this, this.onFrame);
    this.refresh();
    VQReddotManager.ins.setReddotCount(VQReddotConst.playSlingshot, 0, true);
    // The window stands before the bones come.
    timer.callLater(this, this.buildScene);
  }

  /** A result that is still being played is shown at once. */
  override onDisable(): void {
    // endAtOnce reaches resetGame by way of onRewardEndAni, so the direct call is needed just when
    // there is no answer to show.
    if (this.result) this.endAtOnce(this.result);
    else this.resetGame();
    HeldPrizes.ins.release(this);
  }

  override onDestroy(): void {
    this.bungee.onDestroy();
    this.hog.endRun();
    this.effect.destroy();
    E.ins.offAllCaller(this);
    timer.clearAll(this);
    this.effect2.destroy();
  }

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    this.ui.m_btn_skip.selected = LocalUtil.getAnyLocal<boolean>(this.localKey) === true;
    showSale(this.ui, this.cfg, [ONE, MANY], (option) => this.getCost(option));
  }

  getCost(index: number): ItemPair {
    return payableCost(this.cfg, index);
  }

  onDrawCardClick(drawType: number): void {
    if (!this._canClick) return;
    payForDraw(this.getCost(drawType - 1), WarnLayerEm.FlipballUse, () =>
      this._onDrawCardClick(drawType),
    );
  }

  /** True when the request has gone out. */
  onGetBone(drawType: number): boolean {
    if (!this.filpDog.isInit) {
      FloatEffect.upItems("场景初始化中");
      return false;
    }
    this.clickType = drawType;
    if (!DC.chkItemCostEnough([this.getCost(drawType - 1)], false)) {
      FloatEffect.upItems("道具不足");
      return false;
    }
    // The fourth argument tells the request whether the draw is skipped; a failure comes back
    // later through onFailed, after this has already returned true.
    return sendDraw(this.cfg, drawType - 1, 0, this.skips, {
      kind: DrawKind.Slingshot,
      onFailed: () => this.onFailed(),
    });
  }

  /** Plays the prizes. Results of other pools are not this view's. */
  onRewardEnd(result: LotteryMsg): void {
    if (VQGachaGeneralTbl.getCfg(result.cfgId)?.type !== TREASURES) return;
    const { ui, filpDog } = this;
    // A lightUp left over from the round before would hide the effect layer and release the held
    // prizes in the middle of this one.
    timer.clear(this, this.lightUp);
    ui.m_effect2.set({ visible: true, touchable: true });
    this.aim.hide();
    const finish = () => this.onRewardEndAni();
    // Skipping goes straight to the last step, without the hole opening or prizes flying.
    if (this.skips) return this.effect2.onAniEnd(result, finish);
    ui.m_effect2.m_open.play();
    const { localx, localy } = filpDog.collision;
    // The dog's place is handed over in global coordinates, because the effect converts it anew
    // for the slot of each prize.
    this.effect2.showGachaLight(result, ui.m_air.localToGlobal(localx, localy), finish);
  }

  onRewardEndAni(): void {
    // Cleared first, so that a tap, a new answer or closing the view finds nothing left to end a
    // second time.
    this.result = undefined;
    this.ui.m_effect2.touchable = false;
    if (this.skips) this.lightUp();
    else onceCovered(this, this.lightUp);
    // The field is put back even while the effect layer may still be waiting for lightUp.
    this.resetGame();
  }

  private lightUp(): void {
    HeldPrizes.ins.release(this);
    this.ui.m_effect2.visible = false;
  }

  /** Everything back to its place, and new bones. */
  resetGame(): void {
    const { ui, hog, filpDog, wallPos } = this;
    // dugOut sets itself again every 100 ms while there is no answer, so a refused draw would
    // leave it waiting without this.
    timer.clear(this, this.dugOut);
    hog.stopRun();
    // Here the bodies are just marked dead and their pictures disposed; hog.clean below takes them
    // out of the engine, once this loop over the group is done.
    for (const body of hog.entitySet.get(this.filpBoneGroup) ?? []) {
      body.destory();
      body.gcom?.dispose();
    }
    Object.assign(filpDog.collision, { vx: 0, vy: 0, ax: 0, ay: 0, isrun: false });
    // land turns away a dog whose isEnd is set, so without this the next flight could not end.
    filpDog.isEnd = false;
    filpDog.changeState(DogState.OnPad);
    hog.clean();
    // Takes back the depth he had sunk; otherwise the floor would drop by DIG_DEPTH with each
    // landing.
    wallPos[3] = wallPos[4];
    ui.m_bungee.visible = true;
    this.effect.hide();
    this.tmpScore = this.eatNum = 0;
    this.bungee.reset();
    this.justDogPos();

    this.endTrail();
    this.caught = [];
    this.bones = [];
    this._canClick = true;
    ui.m_scene.colourMatrix = null;
    ui.m_c1.selectedIndex = 0;
    this.aim.hide();
    // When the view is not open the yard stays empty, and buildScene, which wants an empty list,
    // fills it after the next onEnable.
    if (this.isOpening) this.addBones();
  }

  justDogPos(): void {
    // Pad and scene have coordinates of their own, so the point goes through global ones. For a
    // picture of 100 by 100 it is (50, 62) within the picture.
    const { m_dog } = this.ui.m_bungee;
    const global = m_dog.localToGlobal(m_dog.width / 2, m_dog.height * DOG_MIDDLE);
    const { x, y } = this.ui.m_scene.globalToLocal(global.x, global.y);
    Object.assign(this.filpDog.collision, { localx: x, localy: y });
  }

  private startScene(): void {
    const { hog, setting } = this;
    // The sheet holds whole numbers: a recovery of 6000 becomes 0.6, and a friction of 50 becomes
    // a drag of 0.5.
    const recovery = setting.collisionrecoverycoefficient / FULL;
    const drag = setting.frictionalcoefficient / PER_CENT;
    // Only he falls; whatever else is pushed drifts until the air has stopped it.
    const gravity: Law = ({ group }) => (group === DOG_GROUP ? [0, GRAVITY] : [0, 0]);
    // The dog is braked sideways alone, so his fall keeps its full gravity. With a drag of 0.5 and
    // a vx of 300 he loses speed at 150 units per second squared.
    const air: Law = ({ group, vx, vy }) =>
      group === DOG_GROUP ? [-vx * drag, 0] : [-2 * vx, -2 * vy];
    hog.laws.push(gravity, air);
    hog.add(this.filpDog.collision, DOG_GROUP);
    hog.letDrag(this.filpBoneGroup, (body) => this.dragBone(body));
    hog.startRun(this.ui.m_scene, this.wallPos, {
      recovery,
      hop: recovery * SOFT_GROUND,
      friction: GROUND_FRICTION,
    });
  }

  private buildScene(): void {
    // This runs later than onEnable: the view may be gone by then, or the yard already filled, and
    // a second layout would double the bones.
    if (this.destroyed || this.bones.length > 0) return;
    this.justDogPos();
    this.addBones();
    this.filpDog.isInit = true;
  }

  private addBones(): void {
    this.bones = layOut(chance, VQGachaAddTbl.getAllCfg(), this.setting).map(
      (thing) => new FilpBone(thing, (bone, other) => this.onHit(bone, other)),
    );
    for (const { ui } of this.bones) this.ui.m_scene.addChild(ui);
    this.hog.add(
      this.bones.map(({ collision }) => collision),
      this.filpBoneGroup,
    );
  }

  /** Bones can be laid where one wants to have them, or flicked away. */
  private dragBone(body: FilpCollision): void {
    const { mouse } = this.hog;
    // A frame without duration would make the speeds below divide by zero.
    if (!mouse || !this._canClick || clock.deltaSeconds <= 0) return;
    // Speed is the way to the finger over the frame time, smoothed. From rest, 10 units in 0.02 s
    // aim at 500 and give 200; 2 units aim at 100, give 40 and count as 0.
    const speed = (now: number, way: number) => {
      const next = lerp(now, way / clock.deltaSeconds, FLICK.smoothing);
      return Math.abs(next) < FLICK.least ? 0 : next;
    };
    const [, , top, floor] = this.wallPos;
    // Clamped before the speed is taken, so pressing a bone against floor or ceiling does not load
    // it with speed in that direction.
    const y = clamp(mouse.y, top + body.height / 2, floor - body.height / 2);
    body.vx = speed(body.vx, mouse.x - body.localx);
    body.vy = speed(body.vy, y - body.localy);
    // The place is set after both speeds, which are measured from the old one; the other way round
    // they would come out of a distance of zero.
    body.localx = mouse.x;
    body.localy = y;
  }

  private onSceneDown(pointer: Pointer): void {
    // The same tap has two meanings: before a draw it takes hold of a bone, during a flight it
    // shows the result at once. While the answer is still on its way it does nothing.
    if (this._canClick) this.hog.onMouseDown(pointer);
    else if (this.result && this.filpDog.state !== DogState.OnPad) this.endAtOnce(this.result);
  }

  private onButton(drawType: number): void {
    // Forgets a pull whose confirmation was given up, so that a button leaves the choice to the
    // dog.
    this.pull = undefined;
    this.onDrawCardClick(drawType);
  }

  private onLoose(pull: PointXY): boolean {
    this.pull = pull;
    this.onDrawCardClick(ONE);
    // True when the request went out at once and he is flying. An open confirmation, a refused
    // draw or skipping gives false.
    return !this._canClick && !this.skips;
  }

  private _onDrawCardClick(drawType: number): void {
    // Checked again, because the confirmation may have stood open while the view was destroyed or
    // another draw began.
    if (this.destroyed || !this._canClick || !this.onGetBone(drawType)) return;
    this._canClick = false;
    if (!this.skips) this.shoot(this.pull);
    this.pull = undefined;
  }

  /** Without a pull of the player's the dog chooses: the more there is to find, the farther he wants. */
  private shoot(pull?: PointXY): void {
    const { dragmax } = this.setting;
    // With a dragmax of 200, the big draw pulls the full 200 and a single one between 150 and 190.
    const far = dragmax * (this.clickType === MANY ? 1 : chance.between(0.75, 0.95));
    // Degrees to either side of the right angle, so the pull lies at 56 to 78 or at 102 to 124.
    const aside = chance.between(12, 34) * (chance.random() < 0.5 ? 1 : -1);
    this.ui.m_c1.selectedIndex = 1;
    this.ui.m_news.title = "嗖——";
    this.bungee.shoot(pull ?? alongAngle({ x: 0, y: 0 }, RIGHT_ANGLE + aside, far));
  }

  private fly({ angle, speed }: Shot): void {
    const { filpDog, ui } = this;
    // He starts from where the pad holds him now; the collision may still have the place of an
    // earlier moment.
    this.justDogPos();
    const { x: vx, y: vy } = alongAngle({ x: 0, y: 0 }, angle, speed);
    // Setting isrun hands him to the engine; on the pad it is false and he is placed by hand.
    Object.assign(filpDog.collision, { vx, vy, isrun: true });
    filpDog.changeState(DogState.Flying);
    filpDog.follow();
    this.flightFrom = clock.elapsed;
    this.trail = new ParticleTrail(SPARK, { spacing: 44, lifeMs: 420 });
    ui.m_air.addChildAt(this.trail, 0);
  }

  private onFrame(): void {
    const { filpDog } = this;
    // Bones follow their bodies even while he sits on the pad, because they can be dragged and
    // flicked then.
    for (const bone of this.bones) if (!bone.collision.dead) bone.follow();
    if (filpDog.state === DogState.OnPad) return;
    const { localx, localy, vx, vy } = filpDog.collision;
    const [wasX, wasY] = this.lastSpeed;
    // A bounce shows as a sideways speed that changes its sign, or a fall that turns into a rise.
    // From (300, 400) to (-150, 400) it is one, and the old speed of 500 is above the 260 needed
    // for a sound.
    const isBounce = wasX * vx < 0 || (wasY > 0 && vy < 0);
    if (isBounce && Math.hypot(wasX, wasY) > BOUNCE_LEAST)
      SoundUtils.ins.playSoundById(BOUNCE_SOUND);
    // The height check keeps a leap off a bone high in the air from counting as touching the
    // ground.
    if (wasY > BOUNCE_LEAST && vy <= 0 && localy > this.wallPos[4] - filpDog.collision.height)
      filpDog.touchGround();
    this.lastSpeed = [vx, vy];
    filpDog.follow();
    this.trail?.moveHead(localx, localy);
    // Keeps a round from hanging when he goes on rolling and never comes to rest.
    if (!filpDog.isEnd && clock.elapsed - this.flightFrom > LONGEST_FLIGHT_MS) this.land();
  }

  private onHit(bone: FilpBone, other: FilpCollision): void {
    const { filpDog, ui } = this;
    // Bones that drift into each other also arrive here; they must neither score nor use up a
    // catch.
    if (other !== filpDog.collision || filpDog.state !== DogState.Flying) return;
    const { row } = bone;
    // The sound moves on with each bone eaten and stays on the fifth from then on. eatNum is read
    // before it grows, so the first bone gets the first sound.
    SoundUtils.ins.playSoundById(this.eatArrId[Math.min(this.eatNum, this.eatArrId.length - 1)]);
    const [type, para] = [row.type, Number(row.para1)];
    // Replaces his vertical speed whatever it was: a ballpower of 900 with a para of 2 gives -600.
    // A turn multiplies the sideways speed, and a bone adds its lift to the speed he has.
    if (type === Number(AddType.Leap)) other.vy = -(this.setting.ballpower * para) / FULL_LEAP;
    else if (type === Number(AddType.Turn)) other.vx *= para;
    else {
      this.eatNum++;
      other.vy -= BITE_LEAP;
    }
    this.tmpScore += row.point;
    // The server's catches are handed out in order, one per hit, whatever kind of thing was hit;
    // undefined once they have run out.
    const item = this.caught.shift();
    // A catch lends its own picture and text to the thing he hit. The score above still comes from
    // the row that was hit.
    const told = catches().find((one) => one.item[0] === item?.[0])?.row ?? row;
    bone.burst(told.showpiceffect);
    ui.m_news.title = told.showpicdesc;
    if (item) FloatEffect.upItems2(...item);
  }

  /** He rolls no farther, and begins to dig. */
  private land(): void {
    const { filpDog, ui } = this;
    const { collision } = filpDog;
    // Rest and time limit can both call this, and he comes to rest again after sinking; isEnd lets
    // the first call through alone.
    if (filpDog.isEnd || filpDog.state !== DogState.Flying) return;
    filpDog.isEnd = true;
    this.endTrail();
    // The floor goes down while isrun stays true, so gravity carries him the 34 units into the
    // earth.
    this.wallPos[3] += DIG_DEPTH;
    Object.assign(collision, { vx: 0, vy: 0, isrun: true });
    filpDog.changeState(DogState.Landed);
    ui.m_bungee.visible = false;
    this.hog.grayObj(ui.m_scene);
    this.aim.sayAfter(collision);
    const state = this.eatNum > 0 ? Flipfootballstate.WIN : Flipfootballstate.LOSE;
    ui.m_news.title =
      state === Flipfootballstate.WIN
        ? `吃到${this.eatNum}根骨头，得${this.tmpScore}分`
        : "一根也没碰着，他说是风";
    this.effect.show(filpDog);
    timer.once(LEAST_DIG_MS, this, this.dugOut);
  }

  /** He digs on until the server has answered. */
  private dugOut(): void {
    if (this.result) {
      this.effect.hide();
      this.onRewardEnd(this.result);
    } else timer.once(100, this, this.dugOut);
  }

  private onGachaS2C(result: LotteryMsg, take: () => void): void {
    const isTreasure = VQGachaGeneralTbl.getCfg(result.cfgId)?.type === TREASURES;
    // Both checks come before take, so an answer that is not played here is left untouched.
    if (!isTreasure || !playsDraws(this)) return;
    take();
    // One after the other: what still plays is shown first.
    if (this.result) this.endAtOnce(this.result);
    // Set after the older result has ended, since ending it clears this field and resets the field
    // of play.
    this.result = result;
    // These entries are what onHit gives out during the flight.
    this.caught = result.invArr
      .filter(({ z7z8Str }) => z7z8Str === enumInvZ7Z8Str.other)
      .flatMap((inv) => ItemMgr.getItemArr(inv, true));
    // Skipping leaves before the prizes are held back, as no animation follows that they could
    // spoil.
    if (this.skips) return this.onRewardEnd(result);
    // Held until lightUp or onDisable releases them, so that the prizes do not show before he has
    // dug them up.
    HeldPrizes.ins.hold(this, prizesOf(result));
    // Drawn from the view of results: he flies for it all the same.
    this._canClick = false;
    if (!this.isShot) this.shoot();
  }

  /** A refusal is there before he has flown far. */
  private onFailed(): void {
    if (this.destroyed) return;
    // With a shot under way the whole field has to go back; with skipping nothing has moved, and
    // unlocking is enough.
    if (this.isShot) this.resetGame();
    else this._canClick = true;
  }

  private endAtOnce(result: LotteryMsg): void {
    this.effect2.onAniEnd(result, () => this.onRewardEndAni());
  }

  private endTrail(): void {
    this.trail?.end();
    this.trail = undefined;
  }

  private showRates(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFlipFootballRateView, {
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }
}
