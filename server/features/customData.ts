/*
 * Stores texts that the client keeps on the server and sends them back when the player enters.
 * Questionnaire answers are checked against the question table and kept by group, while the list
 * of answered groups lives in the same custom data, so the client learns of it too.
 */
import { eCmdType } from "../../client/message/commands";
import { ClientSetDataC2GS } from "../../client/message/game/ClientSetMsg";
import type { OneQuestionnaireData } from "../../client/message/vq/questionnaire";
import { optionsOf } from "../../client/src/module/VQQuestion/rules";
import { VQQuestionTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { customDataOf, storeCustomText } from "../players/customData";
import { Refused, refuse } from "../refuse";
import { objectIn, wholeNumber } from "../requests";
import { playerState } from "../state";

/** Of all texts together. The client keeps some kB, and each login sends them all. */
const MOST_BYTES = 300_000;
/** Of an answer in the player's own words. */
const MOST_LETTERS = 500;

const answersOf = playerState("questionnaires", () => ({
  byGroup: new Map<number, OneQuestionnaireData[]>(),
}));

/** Keeps the client's own data, and what it has answered in questionnaires. */
export function customData(server: GameServer): void {
  server.onEnter((player) => player.send(customDataOf(player)));

  server.onRecord(ClientSetDataC2GS, (player, { index, v1 }) => {
    // The text being replaced is left out, so only what will be stored counts towards the limit.
    const others = customDataOf(player).v1.filter((_, at) => at !== index);
    const bytes = Buffer.byteLength([v1, ...others].join(""));
    if (!isWhole(v1) || bytes > MOST_BYTES) refuse(Refused.BadRequest);
    storeCustomText(player, index, v1);
  });

  server.onCommand(eCmdType.questionnaire, (player, [group], texts) => {
    const { v2 } = customDataOf(player);
    // The first text of `v2` is a JSON list of answered groups. Without it, none has been
    // answered.
    const answered: number[] = JSON.parse(v2[0] ?? "[]");
    if (!VQQuestionTbl.getAllCfg().some((row) => row.group === group)) refuse(Refused.BadRequest);
    if (answered.includes(group)) refuse(Refused.AlreadyClaimed);
    if (texts.length > (VQQuestionTbl.groupObj[group]?.length ?? 0)) refuse(Refused.BadRequest);
    // Each text is checked before the group is marked as answered below, so a refused answer
    // leaves the questionnaire open.
    answersOf(player).byGroup.set(
      group,
      texts.map((text) => answerIn(text, group)),
    );
    v2[0] = JSON.stringify([...answered, group]);
    return { numbers: [group] };
  });
}

function answerIn(text: string, group: number): OneQuestionnaireData {
  const { cfgId, str, answers } = objectIn(text);
  const question = VQQuestionTbl.getCfg(wholeNumber(cfgId, 1));
  if (question?.group !== group || typeof str !== "string" || !Array.isArray(answers))
    refuse(Refused.BadRequest);
  // Choices count from 1 up to the number of options, and a repeated choice is kept once.
  const options = [...new Set(answers)].map((one) =>
    wholeNumber(one, 1, optionsOf(question).length),
  );
  return { cfgId: question.id, str: str.slice(0, MOST_LETTERS), answers: options };
}

/** A text that was cut on its way must not replace a good one. */
function isWhole(text: string): boolean {
  try {
    // Only an object passes: `12` parses but has no brace, and `{"a":1` has one but doesn't parse.
    return text.startsWith("{") && Boolean(JSON.parse(text));
  } catch {
    return false;
  }
}
