import { beforeAll, test } from "vitest";
import { loadTables } from "../../../../../tables";
import { compareWithRecording, RECORDED_FIGHTS } from "./recordings";

beforeAll(loadTables);

test.each(Object.keys(RECORDED_FIGHTS))(
  "the fight %s comes out record for record",
  async (name) => {
    compareWithRecording(name, (await import(`./recorded/${name}.fight.json`)).default);
  },
);
