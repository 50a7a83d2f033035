/*
 * Checks that no two people of the story, nor the two added merchants, share sex, headgear and
 * robe. Scarf, hair and weapon do not count as a difference.
 */
import { expect, test } from "vitest";
import { readSheets } from "../../tables/pack";
import { personLook } from "./look";

test("everybody in the stories is known by his clothes, also beside the merchants on the way", () => {
  const people = readSheets()
    .get("VQNpc")!
    .filter(({ res }) => `${res}`.startsWith("person/"))
    .map(({ name }) => String(name));
  const clothesOf = (name: string) => {
    const { sex, headgear, robe } = personLook(name);
    return [sex, headgear, robe].join();
  };
  const met = [...people, "货郎商人", "洞穴商贩"];
  // Each clash lists both names, which shows whom to dress differently.
  const twins = met.filter((one) =>
    met.some((other) => other !== one && clothesOf(other) === clothesOf(one)),
  );
  // Without this minimum, a sheet that yields no people would pass unnoticed.
  expect(people.length).toBeGreaterThan(15);
  expect(twins).toEqual([]);
});
