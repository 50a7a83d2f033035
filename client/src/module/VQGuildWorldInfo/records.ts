import { eCmdType, type FightResult, fromJson } from "../../../message/commands";
import { FightRecordType } from "../../../message/enums";
import { ask } from "../../manager/ask";
import type { FUIBase } from "../../manager/FGUI";

/** The fight of a report, as the server has kept it. */
export function askFight(
  view: FUIBase,
  fightGuid: string | undefined,
  use: (result: FightResult) => void,
  quiet = false,
): void {
  if (!fightGuid) return;
  const request = { value: [FightRecordType.GuildWorld], strvalue: [fightGuid] } as const;
  ask(
    view,
    eCmdType.fightRecord,
    { value: [...request.value], strvalue: [...request.strvalue], quiet },
    ({ value1 }) => use(fromJson(value1[2])),
  );
}
