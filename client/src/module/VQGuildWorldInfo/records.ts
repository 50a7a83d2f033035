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
    // One tap may want its numbers, and the next one to see it.
    { value: [...request.value], strvalue: [...request.strvalue], quiet, parallel: true },
    ({ value1 }) => use(fromJson(value1[2])),
  );
}
