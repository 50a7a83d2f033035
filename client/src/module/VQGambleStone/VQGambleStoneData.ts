import { timer } from "../../../../engine";
import { GambleStoneStage } from "../../../message/enums";
import type {
  GambleDay,
  GambleStoneData,
  GambleStoneGuessData,
  GambleStoneGuest,
  GambleStoneResultData,
} from "../../../message/vq/gambleStone";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQGambleSettingTbl, type VQGambleStoneSettingTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { settingsOf } from "./rules";

const TICK_MS = 1000;

/** The state of the live stones. The net writes it; the hall, the records and the entrance read it. */
export class VQGambleStoneData {
  static get ins(): VQGambleStoneData {
    return single(VQGambleStoneData);
  }

  /** None on a day without live stones. */
  setting: GambleDay | undefined;
  settingCfg: VQGambleStoneSettingTbl | undefined;
  /** The stone of the running bout. */
  gsData: GambleStoneData | undefined;
  /** When the next stone comes; past if this opening has no more. */
  breakEnd = 0;
  guests: GambleStoneGuest[] = [];
  guessArr: GambleStoneGuessData[] = [];
  resultArr: GambleStoneResultData[] = [];
  /** Today's openings in seconds after midnight, ascending. */
  openTimeArr: number[] = [];
  /** For each opening, the name of the picture that shows its time. */
  showOpenTimeArr: string[] = [];

  _zeroTime = 0;
  _openTimeArr: number[] = [];
  /** Of the next opening today; -1 when all have passed. */
  _index = -1;
  /** Seconds until the next opening. */
  _countDown = 0;
  _timerId = -1;
  week = 0;
  /** The last weekday with live stones. */
  endWeek = 0;

  _startTimer(): void {
    if (this._timerId !== -1) return;
    this._timerId = 0;
    timer.loop(TICK_MS, this, this._update);
    this._update();
    this.week = DateUtil.getDay();
    this.endWeek = VQGambleSettingTbl.getCfg()?.gamble_server.at(-1) ?? 0;
  }

  _update(): void {
    const now = ServerTime.serverTime;
    this._zeroTime = DateUtil.getZeroToday(now);
    const elapsed = now - this._zeroTime;
    this._index = this._openTimeArr.findIndex((opening) => elapsed < opening);
    const next =
      this._index < 0
        ? (this._openTimeArr[0] ?? 0) + SECONDS_PER_DAY
        : this._openTimeArr[this._index];
    this._countDown = next - elapsed;
  }

  findData<T extends GambleStoneData>(
    list: readonly T[],
    stone: Pick<GambleStoneData, "stoneId" | "sT"> | null | undefined,
  ): T | null | undefined {
    if (!stone) return null;
    return list.find(
      ({ stoneId, sT }) => stoneId === stone.stoneId && DateUtil.isSameDay(sT, stone.sT),
    );
  }

  findGuessData(stone: GambleStoneData | undefined): GambleStoneGuessData | null | undefined {
    return this.findData(this.guessArr, stone);
  }

  findResultData(stone: GambleStoneData | undefined): GambleStoneResultData | null | undefined {
    return this.findData(this.resultArr, stone);
  }

  /** Takes the server's bout, and tells of a new stage. After `End` no bout runs. */
  setStone(stone: GambleStoneData | undefined): void {
    const before = this.gsData;
    const isOver = stone?.stage === GambleStoneStage.End;
    this.gsData = isOver ? undefined : stone;
    this.breakEnd = isOver ? stone.eT : 0;
    E.ins.event(EventName.VQ_GAMBLE_STONE_DATA_CHANGED);
    const isSame = stone?.stoneId === before?.stoneId && stone?.stage === before?.stage;
    if (!stone || isSame || (isOver && !before)) return;
    E.ins.event(EventName.VQ_GAMBLE_STONE_STAGE_CHANGED, [stone.stage, stone]);
  }

  /** The server tells at the login, and when the day turns. */
  setDay(day: GambleDay | undefined): void {
    const hadStones = this.setting !== undefined;
    this.setting = day;
    this.settingCfg = settingsOf(day?.setId);
    this._openTimeArr = this.openTimeArr = this.settingCfg.opentime.map(([second]) => second);
    this.showOpenTimeArr = this.settingCfg.opentime.map(([, picture]) => picture);
    this._startTimer();
    this._update();
    if (hadStones === (day !== undefined)) return;
    E.ins.event(
      day ? EventName.VQ_GAMBLE_STONE_OPEN_ENTRANCE : EventName.VQ_GAMBLE_STONE_CLOSE_ENTRANCE,
    );
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GAMBLE_STONE_STAGE_CHANGED]: [stage: GambleStoneStage, stone: GambleStoneData];
  }
}
