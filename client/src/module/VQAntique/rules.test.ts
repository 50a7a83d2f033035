import { expect, test } from "vitest";
import { loadTables } from "../../../../tables";
import { ArtifactType } from "../../../message/enums";
import { OneArtifactData } from "../../../message/game/OneArtifactData";
import { VQArtifactSuitTbl, VQArtifactTbl } from "../../tbl";
import { suitBonuses, suitState } from "./rules";

loadTables();

test("a suit asks for nothing that its pieces cannot reach", () => {
  const grown = VQArtifactTbl.getAllCfg().map(({ id, type, max_star: star }) => {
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
