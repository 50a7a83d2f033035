/*
 * Shows the rewards of one ranking in one of two lists. The type given on opening is kept, and
 * redraw picks by it: rankings with targets get a row for each value to reach, with its state and
 * a claim button, the others get bands of places that are paid by mail. A ranking with no rows of
 * its kind gets the empty page.
 */
import { enumStatus, eRankType } from "../../../../message/enums";
import { type TargetRow, UI_VQRankRewardView } from "../../../../res/ui/VQRanking";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQRankRewardTbl, VQRankTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { showPlayerHead } from "../../VQOtherPlayer/playerHead";
import { VQSeasonHelper } from "../../VQSeason/VQSeasonHelper";
import { hasTargets, rewardBands } from "../rules/rewardBands";
import { RankRewardStatu, VQRankCtrl } from "../VQRankCtrl";
import { showBand } from "./showBand";

/**
 * The values are page indexes of m_c1, so their order must follow the pages.
 */
enum Page {
  Targets,
  Bands,
  Empty,
}

/**
 * Both arrays are indexed by what getRankRewardStatu returns, so they must keep the order of
 * RankRewardStatu.
 */
const STATUS = [enumStatus.def0, enumStatus.kelingqu, enumStatus.yilingqu];
const STATES = ["waiting", "due", "claimed"] as const;

/** What a ranking pays: by values reached, each with the first who did, or by places. */
export class VQRankRewardView extends FUIBase<UI_VQRankRewardView> {
  static override ui = UI_VQRankRewardView;

  protected override readonly follows = [EventName.VQ_RANK_REWARD_DATA_CHANGE];

  private type: eRankType = 0;

  override onEnable(type: eRankType): void {
    this.type = type;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, type } = this;
    if (hasTargets(type)) {
      const rows = VQRankRewardTbl.getAllCfgByType(type);
      ui.m_c1.selectedIndex = rows.length > 0 ? Page.Targets : Page.Empty;
      ui.m_words.text = "走到就有，不看名次；头像是头一个走到的人";
      ui.m_list.setData(rows, (row, cell) => this.renderTarget(row, cell));
    } else {
      const bands = type === eRankType.season ? VQSeasonHelper.rankBands : rewardBands(type);
      ui.m_c1.selectedIndex = bands.length > 0 ? Page.Bands : Page.Empty;
      // A band without a limit adds nothing here: limits of 500, none and 200 are shown as
      // "500/200", and with none at all the plain sentence is used.
      const limits = bands.flatMap(({ limit }) => limit ?? []);
      ui.m_words.text =
        limits.length > 0
          ? `结算寄信箱，各档要满${limits.join("/")}分，不够降一档`
          : "结算时按名次寄到信箱";
      ui.m_bands.setData(bands, showBand);
    }
  }

  private renderTarget({ id, type, condition, reward }: VQRankRewardTbl, cell: TargetRow): void {
    const info = VQRankCtrl.getRewardInfo(id);
    const status = VQRankCtrl.getRankRewardStatu(id, info);
    const title = `${VQRankTbl.getCfg(type)?.valDesc} ${StringUtils.convertNum(condition)}`;
    cell.m_title.text = title;
    cell.m_head.m_c2.selectedPage = info ? "head" : "empty";
    // A cell can be drawn more than once, so without a head to open, a click left from before is
    // taken off.
    if (info) showPlayerHead(cell.m_head, info.user, cell);
    else cell.setClick(null);
    cell.m_name.text = info?.user.nickname ?? "你还没走到";
    cell.m_rewards.show(reward, { claimed: status === RankRewardStatu.Claimed });
    cell.m_state.selectedPage = STATES[status];
    // The claim names the ranking, not the row: claimRewards gets the type and no id.
    cell.m_claim.show(STATUS[status], () => VQRankCtrl.claimRewards(type), {
      why: `先走到${title}`,
    });
  }
}
