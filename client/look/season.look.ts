/*
 * Takes the season's yard and the screens behind it through one helper, which jumps to the yard,
 * taps a list of words in turn and may run a last step before the picture. The server day decides
 * how the yard is shown, and two scenes add stock for the player. Each exported scene is a
 * function, so nothing runs when the module is loaded.
 */
import { tapText } from "../../engine";
import { RechargeMgr } from "../src/manager/RechargeMgr";
import { JumpView } from "../src/module/jump/JumpView";
import { type GameOptions, inGame, play, settle, until } from "./scene";

const SEASON = 1249;

/** In the season's yard, and from there into what the words name, one after the other. */
const inSeason = (words: string[], options: GameOptions = {}, then = async () => {}) =>
  inGame(
    async () => {
      JumpView.jump(SEASON);
      await until("通行证");
      await play(900);
      // The order of the words is a path: each must be on screen once the one before it has been
      // tapped. "买等级" can follow "通行证" because the pass has settled and played by then.
      for (const word of words) {
        tapText(word);
        await settle();
        await play(900);
      }
      await then();
    },
    { serverDay: 12, ...options },
  );

export const VQSeasonScoreOverviewView = inSeason([]);
/**
 * These options are spread after the default day, so 50 replaces 12; a scene that gives just
 * `stock` stays on day 12.
 */
export const seasonRain = inSeason([], { serverDay: 50 });
export const seasonBooks = inSeason([], { serverDay: 90 });
export const seasonSnow = inSeason([], { serverDay: 130 });
export const seasonStars = inSeason([], { serverDay: 170 });
export const VQSeasonBattlePassView = inSeason(["通行证"]);
export const seasonPassTasks = inSeason(["通行证", "任务"]);
export const VQSeasonBattlePassLevelPurchaseView = inSeason(["通行证", "买等级"], {
  stock: { GOLD: 9000 },
});
export const VQSeasonBattlePassPurchaseView = inSeason(["通行证", "30元解锁"]);
export const VQSeasonTaskView = inSeason(["试炼"]);
export const VQSeasonBadgeView = inSeason(["勋章"]);
export const VQSeasonGiftView = inSeason(["赛季礼"]);
export const seasonGiftOffSale = inSeason(["赛季礼"], { serverDay: 20 });
export const VQSeasonLoginDayView = inSeason(["登录礼"]);
export const VQSeasonFundView = inSeason(["基金"]);
export const seasonFundLate = inSeason(["基金", "30元解锁"], { serverDay: 38 });
export const VQSeasonBookView = inSeason(["岚墟诀"], { stock: { 243: 200 } });
export const VQSeasonGamePlayScoreView = inSeason(["玩法分"]);
export const VQSeasonGrowthScoreView = inSeason(["成长分"]);
export const VQSeasonCollectionScoreView = inSeason(["藏品分"]);
export const VQSeasonRuleAllView = inSeason([], {}, async () => {
  JumpView.openNamed("VQSeasonRuleAllView", 1);
  await play(1200);
});
export const VQSeasonScoreRewardInfoView = inSeason([], {}, async () => {
  JumpView.openNamed("VQSeasonScoreRewardInfoView");
  await play(1200);
});

/** Pays at the till for what a screen sells. */
export const seasonPassBought = inSeason(["通行证"], {}, async () => {
  // The till comes up some time after the order is sent, so its button is waited for before the
  // tap.
  RechargeMgr.ApplyGameOrderIdMSG(4901);
  await until("付款");
  await play(400);
  tapText("付款");
  await play(1500);
});
