// PixiJS asks for `navigator` while it is imported, and Node 20 has none.
if (!("navigator" in globalThis)) Object.assign(globalThis, { navigator: { userAgent: "node" } });
