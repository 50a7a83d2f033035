import { FunctionOpenType } from "../../../message/enums";
import { timer } from "../../../../engine";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  VQCollectibleLibraryTbl,
  VQCollectibleSlotTbl,
  VQCollectibleTalentTbl,
  VQCollectibleTalentTreeTbl,
  VQCollectibleVolumeTbl,
} from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { ReddotType } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { piecesToLay } from "./piecesToLay";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { VQCollectionMgr } from "./VQCollectionMgr";

/** The deck: a cell to unlock, or a piece that would do better than what lies there, or may. */
export class VQCollectionBagRedData extends VQReddotData {
  /** Speed-up items would make the next cell ready. */
  canUnLockSlotByAccelerate = false;
  /** The next cell waits for nothing but the tap. */
  canunLockSlot = false;
  /** What still lies under its dust counts, too: the fine ones come so. */
  haveBetterCollection = false;

  protected override readonly gate = FunctionOpenType.Collection;
  protected override readonly countsLater = true;

  override addEvent(): void {
    for (const event of [
      EventName.VQ_COLLECTION_DECK_DATA_CHANGE,
      EventName.VQ_COLLECTION_PRESET_DATA_CHANGE,
      EventName.VQ_COLLECTION_OPEN_GRID,
      EventName.VQ_COLLECTION_DECOMPOSE,
      EventName.VQ_COLLECTION_IDENTIFY,
      EventName.VQ_COLLECTION_LIBRARY_DATA_CHANGE,
      EventName.VQ_COLLECTION_TALENT_UP,
      EventName.VQ_PLAYER_LV_DATA_CHANGE,
    ] as const)
      E.ins.on(event, this, this.refreshReddot);
    E.ins.on(EventName.INVENTORY_ADD_GS2C, this, this.onGain);
    timer.loop(1000, this, this.onSecond);
  }

  /** A loss makes nothing ready. */
  onItemChange({ id, num }: { id: number; num: number }): void {
    if (num < 0) return;
    const next = VQCollectionDataMgr.ins.getUnlockedSlotCount() + 1;
    const cost = VQCollectibleSlotTbl.getCfg(next)?.cost ?? [];
    if (cost.some(([key]) => Number(key) === id)) this.refreshSlot();
  }

  override refreshReddot(): void {
    if (!this.open) return;
    timer.callLater(this, this.judgePieces);
  }

  override realRefresh(): void {
    const { canUnLockSlotByAccelerate, canunLockSlot, haveBetterCollection } = this;
    const name = VQReddotConst.collectionBag;
    this.setCount(name, canUnLockSlotByAccelerate || canunLockSlot || haveBetterCollection);
    VQReddotManager.ins.setReddotType(
      name,
      canUnLockSlotByAccelerate ? ReddotType.Green : ReddotType.General,
    );
    this.setCount(
      VQReddotConst.collectionAtlas,
      VQCollectibleVolumeTbl.getAllCfg().some(({ volume }) => isChapterAtlasCanUp(volume)),
    );
    this.setCount(
      VQReddotConst.collectionTalent,
      VQCollectibleTalentTreeTbl.getAllCfg().some(({ id }) =>
        VQCollectionMgr.ins.isTalentUpgradable(id, false),
      ),
    );
  }

  private onGain({ itemArr, collectionArr }: InventoryAddGS2C): void {
    if (!this.open) return;
    if (collectionArr.length > 0) this.refreshReddot();
    for (const item of itemArr) this.onItemChange(item);
    if (itemArr.some(({ id }) => isTalentPrice(id))) this.refreshSlot();
  }

  private judgePieces(): void {
    VQCollectionMgr.ins.clearCachePwer();
    const all = VQCollectionDataMgr.ins.getAllCollection();
    this.haveBetterCollection = all.some(({ isIdentify }) => !isIdentify) || piecesToLay().size > 0;
    this.refreshSlot();
  }

  /** What the pieces are worth takes long to judge, and has not changed. */
  private refreshSlot(): void {
    if (!this.open) return;
    this.judgeSlot();
    super.refreshReddot();
  }

  private judgeSlot(): void {
    const { openTime } = DC.selfVo.collectionDeckData;
    this.canunLockSlot = openTime <= ServerTime.serverTime && VQCollectionMgr.canPaySlot();
    this.canUnLockSlotByAccelerate = VQCollectionMgr.canSpeedUpSlot();
  }

  /** The running time changes by itself, and with it what the speed-up items can do. */
  private onSecond(): void {
    if (!this.open) return;
    const { canunLockSlot, canUnLockSlotByAccelerate } = this;
    this.judgeSlot();
    if (
      canunLockSlot !== this.canunLockSlot ||
      canUnLockSlotByAccelerate !== this.canUnLockSlotByAccelerate
    )
      super.refreshReddot();
  }
}

const isTalentPrice = (item: number): boolean =>
  VQCollectibleTalentTbl.getAllCfg().some(({ cost }) =>
    cost?.some(([key]) => Number(key) === item),
  );

/** The score that the player has reached is enough for the volume's next level. */
export function isChapterAtlasCanUp(volume: number): boolean {
  const row = VQCollectibleVolumeTbl.getAllCfg().find((one) => one.volume === volume);
  if (!row?.isChapterOpen()) return false;
  const { ins } = VQCollectionDataMgr;
  const cost = VQCollectibleLibraryTbl.getCfgByVolumeAndLv(volume, ins.getAtlasLv(volume))?.cost;
  return Boolean(cost?.length) && ins.getAtlasScore(volume) >= (cost?.[0][1] ?? 0);
}
