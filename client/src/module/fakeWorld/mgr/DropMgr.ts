import { clock, type PointLike } from "../../../../../engine";
import { zvCfg } from "../../../../cfg/zvCfg";
import { ItemKindEm, RewardSendType } from "../../../../message/enums";
import { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { DropType } from "../../../Enum";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import type { ItemKey } from "../../../tbl";
import { COVERED_PIECE, entriesOf, isCovered, pairOf } from "../../item/RewardEntry";
import { afterPopup } from "../../popup/afterPopup";
import { FGUITipsManager } from "../../Tips/FGUITipsManager";
import { VQAutoExploreMgr } from "../../VQAutoExplore/VQAutoExploreMgr";
import { EquipMgr } from "../../VQEquip/EquipMgr";
import { FACING_SIGNS } from "../FakeWorldDefines";
import { isSceneSeen } from "../isSceneSeen";
import { playInScene, SceneSound } from "../sceneSound";
import { objects, world, worldMgr } from "../scope";
import { Drop, type DropParam } from "../worldObject/Drop";

const DROP_TAG = "vq_drop";
/** One cell and a half before the hero. */
const AHEAD = { x: 122, y: 70 };
/** How long loot lies; each thing of a batch a little longer than the one before. */
const REST = { seconds: 0.8, step: 0.06 };
/** In auto exploration equipment lies until it has been dealt with, but no longer than this. */
const EQUIP_REST_SECONDS = 8;

type Loot = Pick<DropParam, "key" | "count" | "dropType" | "dropId" | "icon">;
type Piece = InventoryAddGS2C["equipArr"][number];

/** Shows what exploration pays as loot in the scene, and hands new equipment to the comparison. */
export class DropMgr {
  static get ins(): DropMgr {
    return single(DropMgr);
  }

  /** In the order in which they fell. */
  readonly drops: Drop[] = [];
  private waitingEquips: Piece[] = [];
  /** The equipment of the bursts whose show goes on or waits, in their order. */
  private readonly burstEquips: Piece[][] = [];
  private isLootFlying = false;

  constructor() {
    E.ins
      .on(EventName.INVENTORY_ADD_GS2C, this, this.onInventoryData)
      .on(EventName.VQ_OPEN_EQUIP_COMPARE_VIEW, this, this.onOpenEquipCompareView)
      .on(EventName.VQ_EQUIP_DROP_FLY, this, this.onEquipDropFly)
      .on(EventName.VQSLOT_EXPLORE_AWARD_SHOW_END, this, this.slotAniEnd)
      .on(EventName.VQ_STICK_AND_KNIFE_EFFECT, this, this.destroyAll);
  }

  onInventoryData(received: InventoryAddGS2C): void {
    const delta = new InventoryAddGS2C().copydata(received);
    if (delta.reward_send === RewardSendType.mibao) {
      this.waitingEquips.push(...delta.equipArr);
      this.onOpenEquipCompareView();
    } else if (delta.reward_send === RewardSendType.dabao) this.showBigDrop(delta);
    else if (delta.z7z8Str.includes(DROP_TAG)) this.createDrop(delta);
  }

  onOpenEquipCompareView(): void {
    if (FGUIManager.ins.getPanel(UINameConst.VQTipsNewEquipView.uiName)) return;
    // A piece that had no drop leaves the list when it leaves the bag.
    this.waitingEquips = this.waitingEquips.filter(({ id }) => DC.getBagData().getEquip(id));
    if (this.waitingEquips.length === 0) return;
    // The newest first: an offer goes after some seconds, and those that he has let pass would hide it.
    const better = EquipMgr.ins.filterBetterEquip(this.waitingEquips).toReversed();
    if (better.length === 0) return;
    const tips = FGUITipsManager.ins.getData(EventName.VQ_NEW_EQUIP_VIEW);
    tips.newEquips = better;
    tips.show();
  }

  /** Also those that he has let pass: now they would help. */
  offerHeld(): void {
    this.waitingEquips = [...DC.getBagData().equipArr];
    this.onOpenEquipCompareView();
  }

  /** The place of the last fight serves one batch; any other falls before the hero. */
  getDropInitPoint(): PointLike {
    const { lastBattlePos } = objects();
    const { x, y } = lastBattlePos.x === 0 && lastBattlePos.y === 0 ? aheadOfHero() : lastBattlePos;
    lastBattlePos.setTo(0, 0);
    return { x, y: y + zvCfg.DROP_INIT_POINT_OFFY };
  }

  createDrop(delta: InventoryAddGS2C | null | undefined): void {
    const loot = delta ? this.getDropParams(delta) : [];
    if (!delta || loot.length === 0) return;
    if (delta.equipArr.length > 0) {
      this.waitingEquips.push(...delta.equipArr);
      EquipMgr.ins.equips = delta.equipArr;
      EquipMgr.ins.dealEquips();
    }
    // Behind a fight there is no scene for it to fall into, and on the guild's map nobody to fly to.
    if (world().isWorldLoaded && objects().getFirstHeroObj())
      this.scatter(loot, this.getDropInitPoint());
  }

  /** Gains only: the delta of a step also holds what it has cost. An encounter is nothing to pick up. */
  getDropParams(delta: InventoryAddGS2C): Loot[] {
    return entriesOf(delta).flatMap((entry) => {
      if (entry.type === ItemKindEm.Adventure) return [];
      const [key, count] = pairOf(entry);
      const isPiece = entry.type === ItemKindEm.Equip && "id" in entry.data;
      const dropId = isPiece && "id" in entry.data ? entry.data.id : key;
      const icon = isCovered(entry.data) ? COVERED_PIECE.icon : undefined;
      return count > 0
        ? { key, count, dropId, dropType: isPiece ? DropType.Equip : DropType.Item, icon }
        : [];
    });
  }

  /** `isMapDrop`: they lie about the point from the start, and do not burst out of it. */
  createDropByMapDropId(keys: readonly ItemKey[], point: PointLike, isMapDrop = false): void {
    this.scatter(
      keys.map((key) => plainLoot(key, 1)),
      point,
      !isMapDrop,
    );
  }

  createDropByItemIdAndNum(key: ItemKey, count: number, point = this.getDropInitPoint()): void {
    this.scatter([plainLoot(key, count)], point);
  }

  destroyDrop(drop: Drop): void {
    const at = this.drops.indexOf(drop);
    if (at < 0) return;
    if (drop.dropType === DropType.Equip)
      this.waitingEquips = this.waitingEquips.filter(({ id }) => id !== drop.dropId);
    this.drops.splice(at, 1);
    Drop.free(drop);
  }

  destroyDropByInfo(type: DropType, id: ItemKey): void {
    const drop = this.drops.find(({ dropType, dropId }) => dropType === type && dropId === id);
    if (drop) this.destroyDrop(drop);
  }

  private scatter(loot: readonly Loot[], middle: PointLike, bursts = true): void {
    const isAuto = VQAutoExploreMgr.ins.isOpen;
    loot.forEach((thing, at) => {
      const angle = ((at / loot.length) * 2 + 0.25) * Math.PI;
      const to = {
        x: middle.x + Math.cos(angle) * zvCfg.DROP_MAP_CIRCLE_RADIUS,
        y: middle.y + Math.sin(angle) * zvCfg.DROP_MAP_CIRCLE_RADIUS,
      };
      const waits = isAuto && thing.dropType === DropType.Equip;
      this.drops.push(
        Drop.alloc({
          ...thing,
          from: bursts ? middle : to,
          to,
          restSeconds: waits ? EQUIP_REST_SECONDS : REST.seconds + at * REST.step,
          onFinished: (drop) => this.destroyDrop(drop),
        }),
      );
    });
    clock.on("frame", this, this.update);
  }

  /** Also in a paused world, so that no loot hangs in the air behind a window. */
  private update(): void {
    if (!world().isWorldLoaded) this.destroyAll();
    const dt = clock.deltaSeconds * worldMgr().timeScale;
    for (const drop of this.drops) drop.update(dt);
    // A batch sets out one by one, and is heard once.
    const isFlying = this.drops.some((drop) => drop.isFlying);
    if (isFlying && !this.isLootFlying) playInScene(SceneSound.Loot);
    this.isLootFlying = isFlying;
    if (this.drops.length === 0) clock.off("frame", this, this.update);
  }

  /** What lay in rooms that have been cleared goes with them. */
  private destroyAll(): void {
    while (this.drops.length > 0) this.destroyDrop(this.drops[0]);
  }

  private onEquipDropFly(): void {
    for (const drop of this.drops) if (drop.dropType === DropType.Equip) drop.startFlight();
  }

  /** It goes by itself: under a popup nobody would see it. */
  private showBigDrop(delta: InventoryAddGS2C): void {
    this.burstEquips.push(delta.equipArr);
    // Below the player's pages, but for the screens of quick exploration, which bring it too.
    const isActiveOpen = E.ins.hasListener(EventName.VQ_FAST_BOOM_SPENT);
    const show = () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSlotExploreAwardShowView, {
        isActiveOpen,
        // Who explores by hand would never see it down there.
        isAwaited: false,
        args: delta,
        completeCallback: (view) => view.refresh(),
        openErrorBack: () => E.ins.event(EventName.VQSLOT_EXPLORE_AWARD_SHOW_END),
      });
    if (!isActiveOpen && !isSceneSeen()) show();
    else afterPopup(UINameConst.VQSlotExploreAwardShowView, show);
  }

  /** The show has told what fell; its equipment is still to be dealt with. */
  private slotAniEnd(): void {
    const pieces = this.burstEquips.shift() ?? [];
    if (pieces.length === 0) return;
    this.waitingEquips.push(...pieces);
    EquipMgr.ins.equips = pieces;
    if (VQAutoExploreMgr.ins.isOpen) EquipMgr.ins.dealEquips();
    else this.onOpenEquipCompareView();
  }
}

const plainLoot = (key: ItemKey, count: number): Loot => ({
  key,
  count,
  dropId: key,
  dropType: DropType.Item,
});

function aheadOfHero(): PointLike {
  const { x, y } = objects().getFirstHeroObjPos();
  const [signX, signY] = FACING_SIGNS[objects().getFirstHeroObj()?.dir ?? 0];
  return { x: x + signX * AHEAD.x, y: y + signY * AHEAD.y };
}
