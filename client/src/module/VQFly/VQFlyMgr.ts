import {
  type Callback,
  Ease,
  itemURL,
  lerp,
  loader,
  Point,
  type PointLike,
  runCallback,
  stage,
  text,
  type Tween,
  tweenSeconds,
  type UIComponent,
  type UILoader,
  type UIObject,
  type UIText,
} from "../../../../engine";
import { FunctionOpenType, ItemKindEm, SoundEnum } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { signURL } from "../../../res/ui/VQCommon";
import type { Inventory } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { single } from "../../single";
import { VQArtifactTbl, VQFunctionOpenTbl, VQPetTbl } from "../../tbl";
import { FlyIcon, type FlyOptions } from "../../tools/FlyIcon";
import { ItemMgr } from "../item/ItemMgr";
import { functionIconUrl } from "../VQFunctionOpen/functionIconUrl";
import { outerFunction } from "../VQFunctionOpen/outerFunction";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { FlySetting } from "./FlySetting";
import type { GetNewFrom } from "./GetNewFrom";
import { startShowcases } from "./specialItems";

const FLIGHT_SECONDS = 0.6;
/** A curved flight rises above its higher end by this part of its length. */
const ARC = 0.35;
/** A stack flies as so many icons at most, spread so far. */
const STACK = { most: 5, radius: 110 };
const ADVENTURE_ICON_SIZE = { x: 62, y: 68 };

/** Where gains fly to. */
export enum FlyItemType {
  Item,
  Equip,
  Pet,
  Artifact,
  AdventureTask,
  /** The ways to the role's window and to the lineup. */
  Role,
  Formation,
}

const { HeadTitle, Fashion, RoleFate, Cultivation, RoleTalent } = FunctionOpenType;
const { LingBao, Collection, MiracleSacrifice } = FunctionOpenType;
/** Functions in windows that belong to none. */
const WINDOWS: readonly (readonly [FlyItemType, readonly number[]])[] = [
  [FlyItemType.Role, [HeadTitle, Fashion, RoleFate, Cultivation, RoleTalent]],
  [FlyItemType.Formation, [LingBao, Collection, MiracleSacrifice]],
];

const TARGET_OF_KIND: Partial<Record<ItemKindEm, FlyItemType>> = {
  [ItemKindEm.Equip]: FlyItemType.Equip,
  [ItemKindEm.Pet]: FlyItemType.Pet,
  [ItemKindEm.PetEquip]: FlyItemType.Pet,
  [ItemKindEm.Artifact]: FlyItemType.Artifact,
};

/** A stack or an artifact has only `id`; a pet or a piece has its table's in `cfgId`. */
type Gain = { id: number; cfgId?: undefined } | { cfgId: number };
type Stack = { id: number; num: number };
type Burst = Partial<FlyOptions>;

/** Lets the icon of a gain fly to what stands for it. Points are the stage's. */
export class VQFlyMgr {
  static get inst(): VQFlyMgr {
    return single(VQFlyMgr);
  }

  readonly startPoint = new Point();
  private readonly _tweens = new Map<string, Tween[]>();
  private readonly TEMP1 = new Point();
  private readonly TEMP2 = new Point();
  private targets: { type: FlyItemType; control: UIObject }[] = [];

  /** Gains of that kind fly to the control while it shows; of several, to the one set last. */
  setTarget(type: FlyItemType, control: UIObject): void {
    const others = this.targets.filter(
      (target) =>
        !target.control.isDisposed && (target.type !== type || target.control !== control),
    );
    this.targets = [{ type, control }, ...others];
  }

  getFlyItemType(record: Gain): FlyItemType {
    const key = record.cfgId === undefined ? record.id : record.cfgId;
    return TARGET_OF_KIND[ItemMgr.getItemType(key)] ?? FlyItemType.Item;
  }

  getEndPos(type: FlyItemType, isAwaited = false): Point | undefined {
    return firstShown(
      this.targets.flatMap((target) => (target.type === type ? target.control : [])),
      isAwaited,
    );
  }

  /** For a function inside another, or in a window, the way to that. */
  getFunctionEndPos(id: number, isAwaited = false): Point | undefined {
    const own = firstShown(VQFunctionOpenMgr.ins.getEntrances(id), isAwaited);
    if (own) return own;
    const window = WINDOWS.find(([, ids]) => ids.includes(id));
    if (window) return this.getEndPos(window[0], isAwaited);
    const outer = outerFunction(id);
    const isReached = outer !== undefined && VQFunctionOpenMgr.ins.isOpen(outer);
    return isReached ? this.getFunctionEndPos(outer, isAwaited) : undefined;
  }

  /** From the middle of the stage, unless told. */
  flyItemIcon(
    data: { itemArr?: readonly Stack[]; currencyArr?: readonly object[] },
    startX?: number | null,
    startY?: number | null,
  ): void {
    this.startPoint.setTo(numberOr(startX, stage.width / 2), numberOr(startY, stage.height / 2));
    for (const item of data.itemArr ?? []) this.flyStack(item, this.startPoint);
    for (const currency of data.currencyArr ?? []) this.flyCurrency(currency, this.startPoint);
    playFlySound();
  }

  /** Shows a delta that is in the stock already. */
  letItemFly(inv: Inventory): void {
    if (!inv) return;
    const delta = new InventoryAddGS2C().copydata(inv);
    this.flyItemIcon(delta);
    for (const equip of [...delta.equipArr, ...delta.depEquArr])
      this.flyEquip(equip, this.startPoint);
    for (const pet of delta.deputyArr) this.flyPet(pet, this.startPoint);
    for (const artifact of delta.artifactArr) this.flyArtifact(artifact, this.startPoint);
  }

  /** True when it has queued a showcase: `POPUP_ALL_COMPLETE` follows the last. */
  showSpecialItem(inv: Inventory, from: GetNewFrom): boolean {
    return !!inv && startShowcases(new InventoryAddGS2C().copydata(inv), from) > 0;
  }

  flyItem(item: Stack, point: PointLike): void {
    playFlySound();
    this.flyStack(item, point);
  }

  /** Currencies do not fly. */
  flyCurrency(_currency: object, _point: PointLike): void {}

  /** As `flyFunction`. */
  flyPet(pet: { cfgId: number }, point: PointLike, callBack?: Callback | null): boolean {
    playFlySound();
    const { cfgId } = pet;
    if (!VQPetTbl.getCfg(cfgId)) return false;
    return this.flyGain(pet, ItemMgr.getItemIcon(cfgId), point, { firstCallback: callBack });
  }

  /** As `flyFunction`. */
  flyArtifact(data: { id: number }, point: PointLike, callBack?: Callback | null): boolean {
    playFlySound();
    const { id } = data;
    if (!VQArtifactTbl.getCfg(id)) return false;
    return this.flyGain(data, ItemMgr.getItemIcon(id), point, { firstCallback: callBack });
  }

  /** The role's or a pet's. */
  flyEquip(equip: { cfgId: number }, point: PointLike): void {
    playFlySound();
    this.flyGain(equip, ItemMgr.getItemIcon(equip.cfgId), point);
  }

  flyAdventureTaskIcon(point: PointLike): void {
    playFlySound();
    burst(
      itemURL("VQMain", "adventureTaskIcon"),
      point,
      this.getEndPos(FlyItemType.AdventureTask),
      {
        iconSize: ADVENTURE_ICON_SIZE,
        firstCallback: () => E.ins.event(EventName.VQ_ADVENTURE_TASK_PLAY_SCALE_ANI),
      },
    );
  }

  flyHangUp(id: number, point: PointLike, ui: UIObject, radius = 0): void {
    playFlySound();
    const iconSize = square(FlySetting.lvUpSize);
    burst(ItemMgr.getItemIcon(id), point, middleOf(ui), { radius, iconSize });
  }

  /** False when nothing flies; `callBack` does not run then. */
  flyFunction(id: number, start: PointLike, callBack?: Callback | null): boolean {
    playFlySound();
    const url = functionIconUrl(VQFunctionOpenTbl.getCfg(id));
    const iconSize = square(FlySetting.functionSize);
    const end = this.getFunctionEndPos(id, !!callBack);
    return burst(url, start, end, { iconSize, firstCallback: callBack });
  }

  flyAny(
    url: string,
    startPoint: PointLike,
    endPoint: PointLike | null | undefined,
    num = 1,
    radius = 0,
    size = FlySetting.size,
  ): void {
    playFlySound();
    burst(url, startPoint, endPoint, { quantity: num, radius, iconSize: square(size) });
  }

  /** `completeFun` runs at the end of the flight's time, also when `parent` has gone meanwhile. */
  flyLinear(
    startP: PointLike,
    endP: PointLike,
    parent: UIComponent,
    url: string,
    completeFun?: Callback | null,
  ): void {
    this.flyInside(startP, endP, parent, url, 0, completeFun);
  }

  flyBezier(
    startP: PointLike,
    endP: PointLike,
    parent: UIComponent,
    url: string,
    completeFun?: Callback | null,
  ): void {
    this.flyInside(startP, endP, parent, url, ARC, completeFun);
  }

  /** A star from what was raised to the figure that it raises. The view ends it by `clearTween`. */
  lvUpFly(cell: UIObject, target: UIObject, end: UIComponent, uiName: string): void {
    const tweens = this._tweens.get(uiName) ?? [];
    const landed = () => tweens.splice(0, tweens.length, ...tweens.filter((one) => one !== tween));
    const tween = this.flyInside(
      middleOf(cell),
      middleOf(target),
      end,
      signURL("star"),
      ARC,
      landed,
    );
    tweens.push(tween);
    this._tweens.set(uiName, tweens);
  }

  /** Each of the view's flights jumps to its end. */
  clearTween(uiName: string): void {
    for (const tween of this._tweens.get(uiName)?.splice(0) ?? []) tween.finish();
  }

  cloneGloader(source: UILoader, parent: UIComponent): UILoader {
    const { width, height, rotation, url, fill } = source;
    const clone = loader(url, { width, height, fill }).create().set({ pivot: 0.5, rotation });
    const middle = source.localToNode(parent, width / 2, height / 2);
    return parent.addChild(clone).setXY(middle.x - width / 2, middle.y - height / 2);
  }

  cloneGTextField(label: UIText, parent: UIComponent): UIText {
    const { width, height, font, fontSize, color, autoSize } = label;
    const clone = text(label.plainText, { width, height }).create();
    clone.set({ font, fontSize, color, autoSize });
    const { x, y } = label.localToNode(parent);
    return parent.addChild(clone).setXY(x, y);
  }

  private flyStack(item: Stack, point: PointLike): void {
    if (item.num <= 0) return;
    this.flyGain({ id: item.id }, ItemMgr.getItemIcon(item.id), point, {
      quantity: Math.min(item.num, STACK.most),
      radius: STACK.radius,
    });
  }

  private flyGain(record: Gain, url: string, start: PointLike, options?: Burst): boolean {
    const end = this.getEndPos(this.getFlyItemType(record), !!options?.firstCallback);
    return burst(url, start, end, options);
  }

  private flyInside(
    startP: PointLike,
    endP: PointLike,
    parent: UIComponent,
    url: string,
    arc: number,
    completeFun: Callback | null | undefined,
  ): Tween {
    playFlySound();
    const { x, y } = parent.globalToLocal(startP.x, startP.y, this.TEMP1);
    const end = parent.globalToLocal(endP.x, endP.y, this.TEMP2);
    const side = FlySetting.lvUpSize;
    const icon = loader(url, { width: side, height: side, fill: "cover" }).create();
    parent.addChild(icon.set({ pivot: 0.5, pivotAsAnchor: true, touchable: false })).setXY(x, y);

    const control = { x: lerp(x, end.x, 0.5), y: lerp(y, end.y, 0.5) };
    if (arc > 0) control.y = Math.min(y, end.y) - end.distance(x, y) * arc;
    // A bare point moves, not the icon: a tween ends in silence with a target that is disposed.
    const place = { x, y };
    return tweenSeconds.curve(place, control, end, FLIGHT_SECONDS, {
      ease: arc > 0 ? Ease.quadInOut : Ease.linear,
      onUpdate: () => void (icon.isDisposed || icon.setXY(place.x, place.y)),
      onComplete: () => {
        if (!icon.isDisposed) icon.dispose();
        runCallback(completeFun);
      },
    });
  }
}

/** Whether anything flies. */
function burst(
  iconUrl: string,
  startPoint: PointLike,
  endPoint: PointLike | null | undefined,
  options?: Burst,
): boolean {
  if (!iconUrl || !endPoint) return false;
  const iconSize = FlySetting.sizePoint;
  FlyIcon.fly({ quantity: 1, radius: 0, iconSize, iconUrl, startPoint, endPoint, ...options });
  return true;
}

function playFlySound(): void {
  SoundUtils.ins.playSoundById(SoundEnum.VQ_ITEM_FLY_SOUND);
}

function middleOf(control: UIObject): Point {
  return control.localToGlobal(control.width / 2, control.height / 2);
}

/** Whoever waits for the landing is to see it: not below a window of his. */
function firstShown(controls: readonly UIObject[], isAwaited: boolean): Point | undefined {
  const { ins: windows } = FGUIManager;
  const isSeen = (control: UIObject) =>
    !isAwaited || !(windows.isBelowHisOwn(control) || windows.hasOpenedOver(control));
  const shown = controls.find((control) => control.isShowing && isSeen(control));
  return shown && middleOf(shown);
}

function square(side: number): PointLike {
  return { x: side, y: side };
}

function numberOr(value: number | null | undefined, fallback: number): number {
  return typeof value === "number" && !Number.isNaN(value) ? value : fallback;
}
