import { eCmdType } from "../../../message/commands";
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { SoundUtils } from "../../manager/SoundUtils";
import { single } from "../../single";
import { LOOK_TABLES, type LookKind, type LookRow, ownsLook } from "./rules";

/** The player's choices that outlast a run: the sound switches, the looks he has seen, his deletion. */
export class VQSettingMgr {
  static get ins(): VQSettingMgr {
    return single(VQSettingMgr);
  }

  /** When the account will be deleted, in server seconds; 0 unless he has asked for that. */
  deletesAt = 0;

  constructor() {
    GSMIns.onGranted(eCmdType.deleteAccount, this, ({ value2: [, at] }) => (this.deletesAt = at));
  }

  /** Both are stored: without a key of its own, the music follows the sound. 1 is off. */
  setAudio(playsSound: boolean, playsMusic: boolean): void {
    SoundUtils.ins.isPlaySound = playsSound;
    SoundUtils.ins.isPlayMusic = playsMusic;
    DC.setCustomData(CustomIndexEm.Tessel, CustomKey.settingSoundIndex, Number(!playsSound));
    DC.setCustomData(CustomIndexEm.Tessel, CustomKey.settingMusicIndex, Number(!playsMusic));
  }

  /** What he has won of a kind, and not yet seen. */
  newLooks(kind: LookKind): LookRow[] {
    const rows: readonly LookRow[] = LOOK_TABLES[kind].getAllCfg();
    return rows.filter(
      (row) =>
        row.unlock !== 0 &&
        ownsLook(DC.selfVo, row) &&
        !DC.getCustomData(CustomIndexEm.VQHeadTitle, seenKey(row)),
    );
  }

  markSeen(rows: readonly LookRow[]): void {
    for (const row of rows) DC.setCustomData(CustomIndexEm.VQHeadTitle, seenKey(row), 1);
    if (rows.length > 0) E.ins.event(EventName.VQ_HEAD_REFRESH);
  }
}

const seenKey = ({ unlock }: LookRow): string => `item${unlock}`;
