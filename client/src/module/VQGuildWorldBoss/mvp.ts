/** The ranking within the guild, and the one who raises everybody's reward. */
import { timer, type UIObject } from "../../../../engine";
import { eRankType } from "../../../message/enums";
import { OneRankInfo } from "../../../message/game/OneRankInfo";
import { RankDataGS2C } from "../../../message/game/RankMsg";
import type {
  UI_VQGuildWorldBossInfoView,
  UI_VQGuildWorldBossRewardsView,
} from "../../../res/ui/VQGuildWorldBoss";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQGuildWorldMVPRewardTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { getRankInfo, type RankInfo } from "../../utils/VQViewUtils";
import { VQRankCtrl } from "../VQRanking/VQRankCtrl";
import { VQGuildWorldBossMgr } from "./VQGuildWorldBossMgr";

const MOST_ROWS = 100;
/** Marches come home one after another, and each has news. */
const NEWS_MS = 3000;

type RankingUI = Pick<
  UI_VQGuildWorldBossInfoView | UI_VQGuildWorldBossRewardsView,
  "m_ranks" | "m_mvp" | "m_hasMvp"
>;

/** The player, also while he is not ranked. */
export function makeSelfOneRankInfo(): OneRankInfo {
  const { nickname, headIcon, cLv, sex, username } = DC.selfVo;
  const value1 = VQGuildWorldBossMgr.ins.personDamage;
  return Object.assign(new OneRankInfo(), { nickname, headIcon, cLv, sex, username, value1 });
}

/** Asks for it, again once there is more damage, and hears it as long as the view is open. */
export function hearRanking(view: object, show: (info: RankInfo) => void): void {
  GSMIns.onRecord(RankDataGS2C, view, (reply: RankDataGS2C) => {
    if (reply.rankIdArr.includes(eRankType.slgBoss))
      show(getRankInfo(reply.copyOne(), eRankType.slgBoss));
  });
  E.ins.on(EventName.VQ_GUILD_WORLD_BOSS_INFO_REFRESH, view, askSoon);
  askRanking();
}

function askSoon(this: object): void {
  if (!timer.has(this, askRanking)) timer.once(NEWS_MS, this, askRanking);
}

function askRanking(): void {
  VQRankCtrl.RankDataC2GS([eRankType.slgBoss, 1, MOST_ROWS]);
}

/** Tells by how much the best of them raises the guild's reward. */
export function offerMvpTip(
  view: FUIBase,
  button: UIObject,
  ranking: () => RankInfo | undefined,
): void {
  const rowOfBest = () => {
    const best = ranking()?.ranks.at(0);
    return best && VQGuildWorldMVPRewardTbl.getCFGByDamage(best.value1);
  };
  offer(
    view,
    button,
    () => (rowOfBest() ? undefined : "还没有人哄过它"),
    () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldBossMVPRewardRateTipView, {
        ...{ args: { mvpCFG: rowOfBest()! }, isCloseOther: false },
      }),
  );
}

export function showRanking(ui: RankingUI, { ranks, selfRank }: RankInfo): void {
  ui.m_ranks.show(ranks, ({ value1 }) => ({ score: StringUtils.convertNum(value1, 0) }), {
    own: {
      rank: selfRank + 1,
      score: StringUtils.convertNum(makeSelfOneRankInfo().value1, 0),
    },
  });
  const best = ranks.at(0);
  const rate = best && VQGuildWorldMVPRewardTbl.getCFGByDamage(best.value1)?.multiplying_power;
  ui.m_hasMvp.selectedIndex = Number(rate !== undefined);
  ui.m_mvp.title = `探宝团奖励x${rate ?? 1}`;
}
