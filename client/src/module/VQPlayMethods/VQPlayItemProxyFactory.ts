import { PlayType } from "../../../message/enums";
import type { PlayItem } from "../../../res/ui/VQPlayMain";
import { DC } from "../../manager/DataCenter";
import { VQGamePlayTbl } from "../../tbl";
import { TrialState, VQLevelTrialHelper } from "../VQLevelTrial/VQLevelTrialHelper";

/** Tells beside a play how often it can still be played. */
class PlayItemProxy {
  constructor(
    readonly id: number,
    readonly ui: PlayItem,
  ) {}

  show(): void {
    const [key, amount] = VQGamePlayTbl.getCfg(this.id)?.cost?.[0] ?? [];
    if (!key || !amount) return;
    this.ui.m_go.title = DC.getItemCostNum(key) >= amount ? this.ready : "前往";
  }

  protected readonly ready: string = "前往";
}

class TeamChanllangeItemProxy extends PlayItemProxy {
  protected override readonly ready = "组队";
}

class ArenaItemProxy extends PlayItemProxy {
  protected override readonly ready = "切磋";
}

class PlayGambleStoneProxy extends PlayItemProxy {
  override show(): void {
    this.ui.m_go.title = "开石";
  }
}

class LevelTrialProxy extends PlayItemProxy {
  /** There is none after the last one, but its places can still be looked at. */
  override show(): void {
    const { state } = VQLevelTrialHelper.trialStatus;
    if (state === TrialState.Ended) this.ui.m_desc.text = "都考完了，名次还贴在墙上";
  }
}

const proxies: Record<number, typeof PlayItemProxy | undefined> = {
  [PlayType.SanShanHuiWu]: TeamChanllangeItemProxy,
  [PlayType.JiangHuQieCuo]: ArenaItemProxy,
  [PlayType.GambleStone]: PlayGambleStoneProxy,
  [PlayType.LevelTrial]: LevelTrialProxy,
};

/** Most plays have nothing of their own to tell. */
export function createItemProxy(id: number, ui: PlayItem): PlayItemProxy | undefined {
  const kind = proxies[id];
  return kind && new kind(id, ui);
}
