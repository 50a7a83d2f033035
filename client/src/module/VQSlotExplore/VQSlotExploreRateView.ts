/*
 * Lists the rewarded qualities of equipment or pets, by the selected tab, with the rate at the
 * pot's present level and the state of each gift. Everything is worked out anew from the manager's
 * pot and the table whenever the tab or the pot changes, so a granted claim comes back as a
 * redraw.
 */
import { UI_VQSlotExploreRateView } from "../../../res/ui/VQSlotExplore";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQTreasurepotTbl } from "../../tbl";
import { gradeName } from "../item/gradeName";
import { tellTogether } from "../popup/tellTogether";
import { gradeColour, percentOf } from "./qualityWords";
import { PET_QUALITIES, QUALITY_STEP, qualityGift, QualityKind, rewardedQualities } from "./rules";
import { VQSlotExploreMgr } from "./VQSlotExploreMgr";

/** The fine qualities with their rates, and the gift for opening each. */
export class VQSlotExploreRateView extends FUIBase<UI_VQSlotExploreRateView> {
  static override ui = UI_VQSlotExploreRateView;
  protected override readonly follows = [EventName.VQ_TREASUREPOT_CHANGED];

  override onEnable(): void {
    this.ui.m_c1.onChanged(this, this.redraw);
    this.redraw();
  }

  protected override redraw(): void {
    const mgr = VQSlotExploreMgr.ins;
    const { rows } = VQTreasurepotTbl;
    const row = VQTreasurepotTbl.getCfg(mgr.pot.curId) ?? rows[0];
    // A gift is due when the present level's row rewards a quality that isn't in the claimed list.
    // Both tabs get their dot, whichever is open.
    const isDue = (kind: QualityKind, claimed: readonly number[]) =>
      rewardedQualities(row, kind).some((quality) => !claimed.includes(quality));
    this.ui.m_tab0.m_red.visible = isDue(QualityKind.Equipment, mgr.pot.qurArr);
    this.ui.m_tab1.m_red.visible = isDue(QualityKind.Pet, mgr.pot.pqurArr);
    const isPets = this.ui.m_c1.selectedIndex === 1;
    const kind = isPets ? QualityKind.Pet : QualityKind.Equipment;
    const opened = isPets ? mgr.pot.pqurArr : mgr.pot.qurArr;
    const due = rewardedQualities(row, kind).filter((quality) => !opened.includes(quality));
    // One tap on any row's button claims all the due gifts of this kind, with a request for each.
    const claim = () => tellTogether(() => due.forEach((quality) => mgr.getReward(quality, kind)));
    // The last row of the table decides what is listed, so qualities still out of reach show too.
    this.ui.m_list.setData(rewardedQualities(rows[rows.length - 1], kind), (quality, cell) => {
      const grade = quality / QUALITY_STEP;
      // The first row to reward the quality gives its level: if that row's pot_lv is 4, the cell
      // names 4 and can be claimed from 4 on.
      const from = rows.find((one) => rewardedQualities(one, kind).includes(quality))?.pot_lv ?? 0;
      const claimed = opened.includes(quality);
      cell.m_title.set({ text: `${gradeName(grade)} · ${from}级`, color: gradeColour(grade) });
      // Pet rates follow the order of PET_QUALITIES, while equipment rates start at grade 1, so
      // grade 3 reads index 2.
      const rate = isPets
        ? row.pet_quality_rate[PET_QUALITIES.indexOf(quality)]
        : row.quality_rate[grade - 1];
      cell.m_rate.text = `当前 ${percentOf(rate)}`;
      cell.m_rewards.show(qualityGift(quality), { claimed });
      cell.m_claim.show({ reached: row.pot_lv >= from, claimed }, claim);
    });
  }
}
