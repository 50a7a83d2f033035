/*
 * Merges the tables of the features into one object, so that a view can be reached by its key
 * whichever feature it belongs to. Where two tables hold the same key, the one that is spread
 * later wins without a word, so keys have to be unique across them all.
 */
import type { UIInfo } from "./UIInfo";
import { activityViews } from "./views/activity";
import { arenaViews } from "./views/arena";
import { battleViews } from "./views/battle";
import { challengeViews } from "./views/challenge";
import { commonViews } from "./views/common";
import { equipViews } from "./views/equip";
import { exploreViews } from "./views/explore";
import { guideViews } from "./views/guide";
import { guildViews } from "./views/guild";
import { guildWorldViews } from "./views/guildWorld";
import { mainViews } from "./views/main";
import { miniGameViews } from "./views/miniGame";
import { petViews } from "./views/pet";
import { roleViews } from "./views/role";
import { socialViews } from "./views/social";
import { guildTrialViews } from "./views/guildTrial";
import { teamViews } from "./views/team";
import { tipsViews } from "./views/tips";
import { tradeViews } from "./views/trade";
import { treasureViews } from "./views/treasure";

/** Every view by its key. A feature enters its views in its file under `views/`. */
export const allViews = {
  ...activityViews,
  ...arenaViews,
  ...battleViews,
  ...challengeViews,
  ...commonViews,
  ...equipViews,
  ...exploreViews,
  ...guideViews,
  ...guildViews,
  ...guildWorldViews,
  ...mainViews,
  ...miniGameViews,
  ...petViews,
  ...roleViews,
  ...socialViews,
  ...teamViews,
  ...guildTrialViews,
  ...tipsViews,
  ...tradeViews,
  ...treasureViews,
};

/**
 * A key written in code gives an entry that still knows its view's class; the lookup by text gives
 * a plain `UIInfo`.
 */
export const UINameConst = {
  ...allViews,

  /** For keys that come from tables. */
  getUIInfoByKey(key: string): UIInfo | null {
    // Only own keys of `allViews` count: "toString" or "getUIInfoByKey" gives null, not a
    // function.
    return Object.hasOwn(allViews, key) ? (allViews as Record<string, UIInfo>)[key] : null;
  },
};
