/*
 * Shows the drum of the guild boss: the beat just drawn, if the view was opened with one, then the
 * summed bonuses, the drums left, the next price and the log. Opening it asks the manager for the
 * log and at once draws what the manager already holds, without waiting for the answer. The beat
 * itself is left to beatDrum, under the same conditions the button checks.
 */
import { UI_VQGuildWorldBossDrumView } from "../../../res/ui/VQGuildWorldBoss";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQGuildWorldBossDrumTbl, VQPropTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { DateUtil } from "../../utils/DateUitl";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { drumText } from "./rules";
import { VQGuildWorldBossMgr } from "./VQGuildWorldBossMgr";
import { beatDrum, drumsLeft, nextDrumPrice, whyNoDrumNow } from "./WormView";

const PICTURE = "dynamic/prop/drum.png";

/** What a beat has drawn, what strengthens the player now, and who has drummed today. */
export class VQGuildWorldBossDrumView extends FUIBase<UI_VQGuildWorldBossDrumView> {
  static override ui = UI_VQGuildWorldBossDrumView;
  protected override readonly follows = [
    EventName.VQ_GUILD_BOSS_DRUM_DATA,
    EventName.VQ_GUILD_BOSS_DRUM_LOG,
  ];

  /**
   * One lock for the whole view, handed to each beat from the button.
   */
  private readonly lock = new MsgLock();

  override onAwake(): void {
    offer(this, this.ui.m_btn_drum, whyNoDrumNow, () => beatDrum(this.lock));
  }

  override onEnable([drum]: [drum?: number] = []): void {
    const { ui } = this;
    // Opened without a drum, it looks up 0; where no row is found, m_c1 goes to 0 and the drawn
    // part is not filled.
    const row = VQGuildWorldBossDrumTbl.getCfg(drum ?? 0);
    ui.m_c1.selectedIndex = Number(row !== undefined);
    if (row) {
      ui.m_drum.url = PICTURE;
      ui.m_name.text = row.name;
      ui.m_desc.text = drumText(row);
      ui.m_t0.play();
    }
    this.inquire();
    this.redraw();
  }

  protected override inquire(): void {
    VQGuildWorldBossMgr.ins.sendDrumLog();
  }

  protected override redraw(): void {
    const { ui } = this;
    const { drumLogArr, drumPropArr } = VQGuildWorldBossMgr.ins;
    const sums = new Map<string, number>();
    for (const [key, value] of drumPropArr) {
      // A bonus and its _TEAM twin are added under one name: 500 and 300 become 800, shown below
      // as +8%.
      const name = key.replace("_TEAM", "");
      sums.set(name, (sums.get(name) ?? 0) + value);
    }
    const words = [...sums].map(([key, value]) => `${nameOf(key)}+${value / 100}%`);
    // No bonuses join to an empty string, which gives way to the hint.
    ui.m_effects.text = words.join("　") || "还没有，敲一通就来";
    ui.m_left.setVars({ value: drumsLeft() });
    const price = nextDrumPrice();
    ui.m_cost.show(price === undefined ? null : [["GOLD", price]]);
    // Newest entries are expected at the end of the log; the reversed copy leaves the manager's
    // array in its order.
    const lines = drumLogArr.toReversed();
    ui.m_isEmpty.selectedIndex = Number(lines.length === 0);
    ui.m_list.setData(lines, ({ username, nickname, headIcon, sex, time, cfgid }, cell) => {
      const row = VQGuildWorldBossDrumTbl.getCfg(cfgid);
      showPlayerHead(cell.m_head, { username, headIcon, sex }, cell);
      cell.m_name.text = `${nickname} · ${row?.name ?? ""}`;
      cell.m_text.text = row ? drumText(row) : "";
      // The log keeps seconds, hence the factor for milliseconds.
      cell.m_time.text = DateUtil.getHM(time * 1000);
    });
  }
}

/**
 * Tries the key as it is, then without _MULTI, and at last shows the bare key, so a bonus unknown
 * to the table still has a label.
 */
const nameOf = (key: string): string =>
  VQPropTbl.getCfg(key)?.name ?? VQPropTbl.getCfg(key.replace("_MULTI", ""))?.name ?? key;
