import { stage, uiRoot } from "../../../../engine";
import { ArtifactType, ItemKindEm } from "../../../message/enums";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { game } from "../../game";
import { DataCenter } from "../../manager/DataCenter/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  type UIInfo,
  UINameConst,
  windowAround,
} from "../../manager/FGUI";
import { single } from "../../single";
import { type ItemKey, VQArtifactTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import type { ItemTipsExtra } from "../item/RewardCell";
import { catalogue, type TipsEvent, type TipsRecord } from "./catalogue";
import type { VQGetNewArtifactData } from "./records/gains";
import type { VQTipsSkillData } from "./records/skills";
import type { TipsTaskCommonDetailData } from "./records/tasks";
import type { TipsDataBase } from "./TipsDataBase";

declare module "../../game" {
  interface Game {
    FGUITipsManager: typeof FGUITipsManager;
  }
}

/** Hands out the tips records, and opens the view of each that is shown. */
export class FGUITipsManager {
  static get ins(): FGUITipsManager {
    return single(FGUITipsManager);
  }

  /** The record that was shown last. */
  curTips: TipsDataBase | null = null;
  /** A comparison is showing for `curEquip`. */
  isShowEquip = false;
  curEquip: EquipGS2C | null = null;
  /** Those that wait for their comparison. */
  euqips: EquipGS2C[] = [];

  private readonly pool = new Map<TipsEvent, TipsDataBase>();
  /** By view: the records for which the plain window stands, which knows nothing of tips. */
  private readonly plainTips = new Map<string, TipsDataBase>();

  constructor() {
    E.ins.on(EventName.UI_DESTROYED, this, this.onViewDestroyed);
    for (const event of Object.keys(catalogue)) E.untyped.on(event, this, this.onShow, [event]);
  }

  /** The event's one record, reset. Whoever keeps a record for later keeps a copy. */
  getData<Event extends TipsEvent>(eventName: Event): TipsRecord<Event> {
    const record = this.pooled(eventName);
    record.resetBase();
    record.reset();
    return record as TipsRecord<Event>;
  }

  getTaskData(_taskUuid?: number): TipsTaskCommonDetailData {
    return this.getData(EventName.TIPS_TASK_COMMON_DETAIL_VIEW);
  }

  /** The details of any reward key. */
  showVQTips(key: ItemKey, extraData?: ItemTipsExtra | null): void {
    if (ItemMgr.getItemType(key) === ItemKindEm.Collection && game.VQCollectionMgr)
      return game.VQCollectionMgr.showVariant(Number(key));
    const record = this.getData(detailEventOf(key, extraData));
    const tapped = stage.input.tapped?.localToGlobalRect();
    if (tapped) record.beside = { top: tapped.y - uiRoot.y, bottom: tapped.bottom - uiRoot.y };
    record.cfgId = key;
    record.extraData = extraData ?? null;
    record.show();
  }

  /** A view that is open takes the record in place. One that cannot open counts as closed. */
  openView(uiInfo: UIInfo, record: TipsDataBase): void {
    const windows = FGUIManager.ins;
    if (!uiInfo.view) this.plainTips.set(uiInfo.uiName, record);
    windows.show(uiInfo, record, {
      showAni:
        uiInfo === UINameConst.TipsMaskView ? enumWindowAniType.None : enumWindowAniType.Scale,
      isActiveOpen: !record.isAutoOpen,
      isAwaited: record.isAwaited,
      openErrorBack: () => this.tellClosed(record),
    });
  }

  openSkillTips(record: VQTipsSkillData): void {
    this.openView(UINameConst.VQTipsSkillView, record);
  }

  openGetNewAtrifact(record: VQGetNewArtifactData | null | undefined): void {
    const type = record && VQArtifactTbl.getCfg(record.id)?.type;
    if (!record) return;
    if (type === ArtifactType.Story) this.openView(UINameConst.VQGetNewArtifact2View, record);
    else if (type === ArtifactType.Normal) this.openView(UINameConst.VQGetNewArtifactView, record);
    else if (type === ArtifactType.Best) this.openView(UINameConst.VQGetNewArtifact3View, record);
  }

  tipsMask(isShow: boolean): void {
    if (isShow) return this.getData(EventName.TIPS_MASK_VIEW).show();
    const windows = FGUIManager.ins;
    const { uiName } = UINameConst.TipsMaskView;
    if (windows.getPanel(uiName) || windows.isUIOpening(uiName)) windows.closePanel(uiName, true);
    else console.log("No tips mask to remove", JSON.stringify(this.curTips, withoutHandlers));
  }

  /** Whether an equipment comparison is showing or waiting. */
  checkHasEquipView(): boolean {
    const { isShowEquip, curEquip } = this;
    if (!isShowEquip || !curEquip) return this.euqips.length > 0;
    if (DataCenter.ins.selfVo.bagData.getEquip(curEquip.id)) return true;
    console.log(`The compared equipment ${curEquip.id} has left the bag`);
    this.isShowEquip = false;
    this.curEquip = null;
    return false;
  }

  /** Ends a record whose view has gone, or never came, without closing itself. */
  tellClosed(record: TipsDataBase | undefined): void {
    if (record) record.isClose = true;
    E.ins.event(EventName.TIPS_PANEL_CLOSE, [record]);
  }

  /** The mask's event carries no record. */
  private onShow(event: TipsEvent, record = this.pooled(event)): void {
    this.curTips = record;
    record.askedIn = windowAround(stage.input.tapped);
    const { view } = catalogue[event];
    if (typeof view === "function") view(this, record as never);
    else this.openView(UINameConst[view], record);
  }

  private onViewDestroyed(uiName: string): void {
    const record = this.plainTips.get(uiName);
    if (this.plainTips.delete(uiName)) this.tellClosed(record);
  }

  private pooled(event: TipsEvent): TipsDataBase {
    const record = this.pool.get(event) ?? new catalogue[event].Record();
    this.pool.set(event, record);
    return record;
  }
}

game.FGUITipsManager = FGUITipsManager;

function detailEventOf(key: ItemKey, extraData?: ItemTipsExtra | null) {
  const kind = ItemMgr.getItemType(key);
  if (kind === ItemKindEm.Equip || kind === ItemKindEm.PetEquip)
    return EventName.VQ_TIPS_EQUIP_NOGET_VIEW;
  if (kind === ItemKindEm.Badge) return EventName.VQ_TIPS_BADGE_VIEW;
  // A pet that is only a material has no figure or skills to show.
  const isFighter = kind === ItemKindEm.Pet && !game.PetMgr?.petIsCommon(Number(key));
  return isFighter && !extraData?.showNormalPetTips
    ? EventName.VQ_TIPS_PET_NOGET_VIEW
    : EventName.TIPS_NORMAL_DETAIL_VIEW;
}

/** A handler leads to its caller, and from there to everything. */
function withoutHandlers(key: string, value: unknown): unknown {
  return key === "caller" ? undefined : value;
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.TIPS_PANEL_CLOSE]: [record?: TipsDataBase];
  }
}
