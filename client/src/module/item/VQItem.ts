import { ItemKindEm } from "../../../message/enums";
import { UI_VQItem } from "../../../res/ui/VQCommon";
import { type ItemKey, VQAdventureTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { EnumResUrl } from "../../VQDefines";
import { ItemMgr } from "./ItemMgr";
import { type ItemTipsExtra, RewardCell } from "./RewardCell";
import { frameOf, frameUrl } from "./rewardLook";

const BARE_KINDS = [ItemKindEm.Currency, ItemKindEm.Item, ItemKindEm.Artifact];

/** The cell of a reward or a cost: every `itemCell()` of a package is one. */
export class VQItem extends RewardCell {
  static createInstance(): VQItem {
    return UI_VQItem.create();
  }

  showNormalPetTips = false;
  /** A smaller count is not written. */
  showCountMin = 1;

  private extraData: ItemTipsExtra | undefined = undefined;

  /** `m_state`, the stars, the level and the red dot stay as they are. */
  setData(key: ItemKey, count = 0, extraData?: ItemTipsExtra): void {
    this.take(key, extraData);
    const countText = count >= this.showCountMin ? StringUtils.convertNum(count) : "";
    this.draw(ItemMgr.getItemIcon(key), frameOf(key), countText);
    this.showQuality(ItemMgr.getQuality(key));
  }

  /** The bare icon of an item or a currency. Any other kind leaves the picture as it is. */
  setDataNoBg(key: ItemKey): void {
    this.take(key);
    if (!BARE_KINDS.includes(ItemMgr.getItemType(key))) return;
    this.draw(ItemMgr.getItemIcon(key), "", "");
    this.showQuality(0);
  }

  /** An adventure's id is no reward key, so a tap opens no tips. */
  setAdventureData(id: number, count: number): void {
    const row = VQAdventureTbl.getCfg(id);
    this.take(0);
    this.draw(row ? EnumResUrl.VQ_Drop_ICON_URL + row.icon : "", frameUrl(1), String(count || ""));
    this.showQuality(0);
  }

  protected tipsExtra(): ItemTipsExtra | undefined {
    return this.showNormalPetTips ? { ...this.extraData, showNormalPetTips: true } : this.extraData;
  }

  private take(key: ItemKey, extraData?: ItemTipsExtra): void {
    this.cfgId = key;
    this.extraData = extraData;
    const ring = this.ifMade("m_select");
    if (ring) ring.visible = false;
  }

  private draw(icon: string, frame: string, count: string): void {
    this.m_icon.icon = icon;
    this.m_bg.icon = frame;
    this.m_count.text = count;
  }
}

UI_VQItem.bind(VQItem);
