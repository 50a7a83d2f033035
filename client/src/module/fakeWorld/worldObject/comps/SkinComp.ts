/*
 * Builds the display nodes of one world object and turns its messages into animations. Actions
 * asked for while the skeleton loads are only noted, and onLoaded starts the last of them; after
 * that updateAction picks the animation, plays it and brings rate, shadow and wings into line. The
 * facing sets pose, mirroring and vertical flip, from which both the animation's name and the
 * scale are made, so takeDir has to run before either is used. Body, shadow, foot effect and
 * highlight are separate nodes that are moved, shown and disposed together.
 */
import {
  type DisplayNode,
  Handler,
  Picture,
  Skeleton,
  SkeletonEvent,
} from "../../../../../../engine";
import { SpineSlotChangeMgr } from "../../../../manager/SpineSlotChangeMgr";
import { VQWingActSetTbl } from "../../../../tbl";
import { heroSkinOf } from "../../../../utils/VQViewUtils/players";
import { getMainChapterDogSpAction } from "../../../../utils/VQViewUtils/skeletons";
import { VQResUrlEm } from "../../../../VQDefines";
import {
  FakeWorldLayerTypeEm,
  WordObjectHeroGJActionEm,
  WorldObjectActionEm,
  WorldObjectDirEm,
  WorldObjectTypeEm,
} from "../../FakeWorldDefines";
import { Figure } from "../../map/FigureLayer";
import { objects, world, worldMgr } from "../../scope";
import { BaseComp } from "../BaseComp";
import type { SkinData } from "../WorldObjectData";

const { LeftUp, LeftDown, RightUp, RightDown } = WorldObjectDirEm;
const { Hero, Monster } = WorldObjectTypeEm;

const IDLE = "idle";
const SHADOW_URL = "ui://VQMain/img_n7";
const HIGHLIGHT_URL = "light/ring.png";

/** Shows its object as a skeleton, and chooses the animation by action and facing. */
export class SkinComp extends BaseComp<SkinData> {
  /** Holds wings and skeleton, and is ordered among the figures by its feet. */
  private body: Figure | undefined = undefined;
  private skeleton: Skeleton | undefined = undefined;
  private wing: Skeleton | undefined = undefined;
  /** These three lie on the ground. */
  private footEffect: Skeleton | undefined = undefined;
  private shadow: Picture | undefined = undefined;
  private highlight: Picture | undefined = undefined;

  /**
   * Says that loading is over, even if it failed, since the ERROR event leads to onLoaded too.
   */
  private isLoaded = false;
  /**
   * The full name with its pose, such as "run_a". It is empty when a single play has ended and
   * nothing has followed.
   */
  private lastAnimation = "";
  /**
   * Before loading is over this is merely the action asked for.
   */
  private action = "";
  private isLoop = true;
  private looksRight = false;
  private verticalFacing = 1;
  private pose: "a" | "b" = "a";

  private get suffix(): string {
    return `_${this.pose}`;
  }

  override init(data: SkinData): void {
    super.init(data);
    const { owner } = this;
    if (data.dir) owner.setDir(data.dir);
    // Called by hand because the listener for "dir" is added only further down.
    this.takeDir();
    this.setDefaultAction(data.defaultAction);
    this.listen("action", this.setActionParam);
    this.listen("visible", this.setVisibleParam);
    this.listen("pos", this.updateSkPos);
    this.listen("dir", this.setDirParam);
    this.listen("idleAction", this.setIdleAction);
    this.listen("skinPath", this.setSkinPath);
    this.listen("weaponChange", this.setWeapon);
    this.listen("prosheticsData", this.addHighlight);
    // The skeleton is looked up when asked for, since a new skin path replaces it.
    owner.registerCompValHandler("getSkinG", new Handler(this, () => this.skeleton));
    owner.registerCompValHandler("getSkinActionDura", new Handler(this, this.getSkinActionDura));
  }

  override afterInit(): void {
    const { path, auraVFX, auraScale } = this.data;
    this.body = world().getLayer(FakeWorldLayerTypeEm.Object).addChild(new Figure());
    this.body.mouseEnabled = false;
    this.body.rank = this.data.zOrder ?? 0;
    if (auraVFX) {
      this.footEffect = ground().addChild(new Skeleton(VQResUrlEm.combatVFX + auraVFX));
      this.footEffect.setScale(auraScale || 1).play(0, true);
    }
    // Comes before load, which may finish at once and then scales the shadow and sets its
    // visibility.
    this.addShadow();
    this.load(path);
    this.updateSkPos(this.owner.x, this.owner.y);
    this.setVisibleParam();
  }

  override lookChanged(): void {
    const { alpha } = this.owner;
    for (const node of [this.body, this.shadow, this.footEffect]) if (node) node.alpha = alpha;
    this.setScaleParam();
    this.setRate();
  }

  setActionParam(): void {
    const { action, isActionLoop = false } = this.owner.messages;
    if (!action) return;
    const own = this.resetGJAction(action);
    // A hit is forced, so that a second one starts the animation afresh while the first still
    // plays.
    if (this.isLoaded) this.updateAction(own, isActionLoop, own.startsWith("behit"));
    else [this.action, this.isLoop] = [own, isActionLoop];
  }

  updateAction(asked: string, isLoop: boolean, force = false): void {
    const { skeleton, data } = this;
    if (!skeleton) return;
    const action = data.type === WorldObjectTypeEm.GouZi ? getMainChapterDogSpAction(asked) : asked;
    const animation = this.getPlayActionName(action);
    // Without this a repeated order to run would throw the loop back to its first frame.
    if (isLoop === this.isLoop && animation === this.lastAnimation && !force) return;
    // These fields are set before the calls below, which read the action and the loop from them.
    data.curAction = this.action = action;
    this.isLoop = isLoop;
    this.lastAnimation = animation;
    skeleton.play(animation, isLoop, true);
    this.setRate();
    this.setShadowVisByAction();
    this.updateWingAction();
    this.owner.messages.curPlayAction = action;
  }

  /**
   * With pose "b" the action "run" becomes "run_b", but a monster gets "run_a" whichever way he
   * faces. If the skeleton lacks the name, "idle2_b" gives way to "idle_b" and others to the first
   * animation there is.
   */
  getPlayActionName(action: string): string {
    const names = this.skeleton?.templet?.animationNames ?? [];
    const name = action + (this.data.type === Monster ? "_a" : this.suffix);
    if (names.includes(name)) return this.getAbActionEffectAniName(name);
    const standIn = name.includes("idle2") ? name.replace("idle2", IDLE) : (names[0] ?? name);
    return this.getAbActionEffectAniName(standIn);
  }

  /**
   * An effect that has both "a" and "b" plays the one for its pose, whatever the action.
   */
  getAbActionEffectAniName(name: string): string {
    if (!this.data.isEffect || !this.isVFXHasAB()) return name;
    return this.pose;
  }

  isVFXHasAB(): boolean {
    const names = this.skeleton?.templet?.animationNames ?? [];
    return names.includes("a") && names.includes("b");
  }

  setDefaultAction(action?: string): void {
    this.data.defaultAction = this.resetGJAction(action || IDLE);
  }

  /**
   * For a hero, the action's name is looked up as a key of the first enum, and the number found
   * there gives the name in the second. Without a number, or with 0, the action stays as it is.
   */
  resetGJAction(action: string): string {
    const number: unknown =
      this.data.type === Hero && Reflect.get(WordObjectHeroGJActionEm, action);
    return typeof number === "number" && number !== 0 ? WorldObjectActionEm[number] : action;
  }

  onSkStopped(): void {
    const { owner, data } = this;
    // The same single action may be asked for again by whoever hears of its end.
    this.lastAnimation = "";
    // Whoever hears this may remove the owner or start another action, as MoveComp does for one
    // who is still walking. Hence the checks of hasOwner and lastAnimation that follow.
    owner.messages.isActionStopped = this.action;
    if (!this.hasOwner) return;
    if (data.playOnceAutoDestroy) {
      // A hero is not removed, and he is not sent back to his default action either.
      if (data.type !== Hero) objects().removeOneObject(owner);
    } else if (!this.isLoop && !this.lastAnimation)
      this.updateAction(data.defaultAction ?? IDLE, true);
  }

  /** Wings hang on an unseen body that moves like the hero's: they start when he does. */
  updateWingAction(): void {
    const action = VQWingActSetTbl.getWingActionByHeroAction(this.action) || IDLE;
    this.wing?.play(action + this.suffix, true, true);
    this.setWingPos();
  }

  /** Their unseen body stands on the hero's spot: behind him while he faces us, else before him. */
  setWingPos(): void {
    if (this.wing) this.wing.zOrder = this.pose === "a" ? -1 : 1;
  }

  addShadow(): void {
    if (!this.data.type || this.data.shadowHide || this.shadow) return;
    this.shadow = onGround(SHADOW_URL);
  }

  setShadowVisByAction(): void {
    if (this.shadow) this.shadow.visible = this.owner.visible && !this.action.includes("jump");
  }

  setVisibleParam(): void {
    const { visible } = this.owner;
    if (visible) this.data.hide = false;
    if (this.body) this.body.isWanted = visible;
    for (const node of [this.body, this.highlight, this.footEffect])
      if (node) node.visible = visible;
    for (const skeleton of [this.skeleton, this.wing]) {
      // One play goes on unseen, so that whoever waits for its end does not wait for ever.
      if (visible || !this.isLoop) skeleton?.resume();
      else skeleton?.pause();
    }
    // The shadow is left out of the loop above because it also depends on the action: a jump hides
    // it.
    this.setShadowVisByAction();
  }

  /**
   * The mirroring comes from the facing alone, so the sign of the owner's scale is dropped. The
   * reach is the longer side: 120 by 200 at scale 0.5 gives 100.
   */
  setScaleParam(): void {
    const scale = Math.abs(this.owner.scale);
    const side = this.skeleton?.turnFor(this.pose, this.looksRight) ?? 1;
    this.skeleton?.setScale(scale * side, scale * this.verticalFacing);
    this.wing?.setScale(scale * side, scale);
    this.shadow?.setScale(scale);
    if (this.body && this.skeleton)
      this.body.reach = Math.max(this.skeleton.width, this.skeleton.height) * scale;
  }

  /** For skeletons with a front "a" and a back "b". */
  abActionDirSetting(dir: WorldObjectDirEm): void {
    this.looksRight = dir === RightUp || dir === RightDown;
    // An effect counts as having "a" alone until its names are loaded, so a flip from that time
    // has to be undone.
    this.verticalFacing = 1;
    this.pose = dir === LeftUp || dir === RightUp ? "b" : "a";
  }

  /** For effects and bullets that have "a" alone. */
  onlyAActionDirSetting(dir: WorldObjectDirEm): void {
    // RightUp here gives "a" mirrored and upside down, where the method above would choose "b".
    this.looksRight = dir === RightUp || dir === RightDown;
    this.verticalFacing = dir === LeftUp || dir === RightUp ? -1 : 1;
    this.pose = "a";
  }

  updateSkPos(x: number, y: number): void {
    if (!this.body) return;
    this.body.setXY(x, y);
    this.shadow?.setXY(x, y);
    this.footEffect?.setXY(x, y);
    this.highlight?.setXY(x, y);
  }

  getSkinActionDura(action: string): number {
    // Makes sure that the skeleton has been asked for. If it is not loaded even then, the answer
    // is 1.
    this.owner.afterInit();
    const templet = this.isLoaded ? this.skeleton?.templet : undefined;
    if (!action || !templet) return 1;
    return templet.durationOf(action + this.suffix) / worldMgr().timeScale;
  }

  override clear(): void {
    for (const node of [this.body, this.shadow, this.footEffect, this.highlight]) node?.dispose();
  }

  /**
   * Serves the first skin and each later one. Action and loop are kept, so the new skeleton takes
   * up what the old one was doing.
   */
  private load(path: string): void {
    this.skeleton?.dispose();
    this.isLoaded = false;
    const skeleton = (this.skeleton = new Skeleton(path));
    this.body?.addChild(skeleton);
    skeleton.on(SkeletonEvent.STOPPED, this, this.onSkStopped);
    skeleton.on(SkeletonEvent.LABEL, this, (label: string) => {
      this.owner.messages.skinLabelEvt = label;
    });
    this.loadWing();
    this.dress();
    // One that cannot be loaded still takes its time over each play.
    if (!skeleton.templet?.isLoading) this.onLoaded();
    else
      skeleton
        .on(SkeletonEvent.LOADED, this, this.onLoaded)
        .on(SkeletonEvent.ERROR, this, this.onLoaded);
  }

  private onLoaded(): void {
    const { data, skeleton } = this;
    this.isLoaded = true;
    // HpBarComp and MonsterTitleComp place themselves by this height; a skeleton without one
    // leaves the old value.
    if (skeleton?.height) data.height = skeleton.height;
    // Whether an effect has "a" and "b" can be told only now.
    this.takeDir();
    this.lookChanged();
    const isLoop = this.action ? this.isLoop : !data.playOnceAutoDestroy;
    // Forced, because after a change of skin the name may equal the last one though the new
    // skeleton plays nothing yet.
    this.updateAction(this.action || (data.defaultAction ?? IDLE), isLoop, true);
  }

  private loadWing(): void {
    const { wing: skinWing } = this.data;
    const url = skinWing ? heroSkinOf({ username: "", sex: 1, skinWing })[3] : "";
    this.wing?.dispose();
    this.wing = url ? this.body?.addChild(new Skeleton(url)) : undefined;
  }

  private dress(): void {
    const { slotsName = [], slotRes = [] } = this.data.weapon ?? {};
    const folder = VQResUrlEm.weaponSlotResUrl;
    SpineSlotChangeMgr.changeSpineSlot(this.skeleton, folder, slotsName, slotRes);
  }

  private setWeapon(): void {
    // Kept in the record so that load can dress the next skeleton in the same weapon.
    this.data.weapon = this.owner.messages.weaponChange;
    this.dress();
  }

  /** Also takes up the wings that the record names now. */
  private setSkinPath(path: string): void {
    this.data.path = path;
    // Before afterInit there is no body, and the path just noted is the one that will be loaded.
    if (this.body) this.load(path);
  }

  private setIdleAction(action: string): void {
    // Asked before the default changes, as the comparison needs the old one. Whoever is busy with
    // another action is not interrupted.
    const isIdle = this.isLoop && this.action === this.data.defaultAction;
    this.setDefaultAction(action);
    if (isIdle) this.updateAction(this.data.defaultAction ?? IDLE, true);
  }

  private takeDir(): void {
    const { isEffect, fixedDir, dir } = this.data;
    const facing = (fixedDir ? dir : this.owner.dir) || LeftDown;
    if (isEffect && !this.isVFXHasAB()) this.onlyAActionDirSetting(facing);
    else this.abActionDirSetting(facing);
  }

  private setDirParam(): void {
    this.takeDir();
    this.setScaleParam();
    // A single play is mirrored but keeps its animation to the end. For a loop, LeftDown to
    // RightDown stays "run_a", while LeftDown to LeftUp changes to "run_b".
    if (this.isLoaded && this.isLoop) this.updateAction(this.action, true);
  }

  private addHighlight(): void {
    if (this.data.type !== Hero || !this.body) return;
    // Made once and placed at once; from then on updateSkPos moves it.
    this.highlight ??= onGround(HIGHLIGHT_URL).setXY(this.owner.x, this.owner.y);
  }

  /** In a paused world figures go on breathing, and single plays end; but nobody runs on the spot. */
  private setRate(): void {
    const stands = worldMgr().isPaused && this.isLoop && !this.action.startsWith(IDLE);
    const rate = stands ? 0 : this.owner.timeScale;
    for (const skeleton of [this.skeleton, this.wing]) if (skeleton) skeleton.playbackRate = rate;
  }
}

/**
 * A function, so that the layer is looked up at each use and not when the module is loaded.
 */
const ground = (): DisplayNode => world().getLayer(FakeWorldLayerTypeEm.Shadow);

function onGround(url: string): Picture {
  const picture = ground().addChild(new Picture(url));
  // Centres the picture on the point given to setXY, which is where the figure stands.
  picture.anchorX = picture.anchorY = 0.5;
  return picture;
}
