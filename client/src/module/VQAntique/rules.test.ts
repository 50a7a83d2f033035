/*
 * Checks the loaded artifact tables against the suit and piece rules, so a failure may lie in a
 * table row as well as in the code. Both tests gather the offenders in a list and expect it to be
 * empty, which names them together in one failure.
 */
import { expect, test } from "vitest";
import { loadTables } from "../../../../tables";
import { toJson } from "../../../message/commands";
import { ArtifactType } from "../../../message/enums";
import { OneArtifactData } from "../../../message/game/OneArtifactData";
import { VQArtifactSuitTbl, VQArtifactTbl } from "../../tbl";
import { pieceProps, suitBonuses, suitState } from "./rules";

loadTables();

test("a suit asks for nothing that its pieces cannot reach", () => {
  const grown = VQArtifactTbl.getAllCfg().map(({ id, type, max_star: star }) => {
    // Story pieces stay at score 1 and asleep here. suitState leaves them out of minScore and
    // isAwake, so their suit must still light up in full.
    const rises = type !== ArtifactType.Story;
    return OneArtifactData.with({ id, star, score: rises ? 100 : 1, isAwakening: rises });
  });
  const record = {
    artifactArr: Object.fromEntries(grown.map((one) => [one.id, one])),
    suitDic: {},
  };
  const missed = VQArtifactSuitTbl.getAllCfg().flatMap((suit) => [
    ...suitBonuses(suit, record).filter(({ isActive }) => !isActive),
    ...suit.starEffectReward.filter(([need]) => need > suitState(suit, record).stars),
  ]);
  expect(missed).toEqual([]);
});

test("each level and star of a piece gives more than the one before, however worn it is", () => {
  const rising = VQArtifactTbl.getAllCfg().filter(({ type }) => type !== ArtifactType.Story);
  const kinds = new Map(rising.map((row) => [toJson([row.quality, row.prop]), row]));
  const idle: string[] = [];
  for (const { id, name, max_star } of kinds.values())
    for (let step = 0; step < max_star; step++) {
      // A low score makes rounding bite: 35 gives a share of 0.675, so a raise from 10 to 11 would
      // stay at 7 and be reported.
      const piece = OneArtifactData.with({ id, score: 35, lv: step, star: step });
      const now = toJson(pieceProps(piece));
      for (const next of [pieceProps(piece, 1), pieceProps(piece, 0, 1)])
        if (toJson(next) === now) idle.push(`${name} ${step}`);
    }
  expect(idle).toEqual([]);
});
