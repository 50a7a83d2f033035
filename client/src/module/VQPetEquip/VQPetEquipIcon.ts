/*
 * Draws one piece of pet equipment as a cell with frame, icon, score and level text, and hands the
 * piece to the tips.
 */
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { UI_VQPetEquipIcon } from "../../../res/ui/VQCommon";
import { StringUtils } from "../../utils/StringUtils";
import { type ItemTipsExtra, RewardCell } from "../item/RewardCell";
import { PetEquipMgr } from "./PetEquipMgr";

/** The cell of one piece of pet equipment. */
export class VQPetEquipIcon extends RewardCell {
  piece: EquipGS2C | undefined = undefined;

  override onConstruct(): void {
    super.onConstruct();
    this.setData(undefined);
  }

  /** Without a piece it is an empty frame. */
  setData(piece: EquipGS2C | null | undefined, score = 0): void {
    const manager = PetEquipMgr.ins;
    // A missing piece counts as id 0, and the parts below are written on each call, so a reused
    // cell keeps nothing of its former piece.
    const cfgId = piece?.cfgId ?? 0;
    const row = manager.getConfig(cfgId);
    this.piece = piece ?? undefined;
    this.cfgId = cfgId;
    manager.getQualityFrame(cfgId, this.m_bg);
    this.m_icon.icon = manager.getIcon(cfgId);
    // The default score 0 leaves the count empty.
    this.m_count.text = row && score > 0 ? StringUtils.convertNum(score) : "";
    this.levelText = row && !this.showQualityIcon ? row.gradeDes : "";
    this.showQuality(row?.quality ?? 0);
  }

  protected tipsExtra(): ItemTipsExtra {
    return { equip: this.piece };
  }
}

UI_VQPetEquipIcon.bind(VQPetEquipIcon);
