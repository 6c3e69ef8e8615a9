/*
 * Guards the assembled English table in two directions. The first test starts from the shared
 * constants and asks whether the text keys they lead to exist; the second starts from the texts
 * and asks whether their placeholders can be evaluated. Both gather the offenders in a list and
 * compare it with an empty one, so a failure prints the keys or expressions at fault.
 */
import { expect, test } from 'vitest';
import { listAddons, userAddons } from '../constants/addons';
import { tableViewAggregations, tableViewNumberAggregations } from '../constants/aggregations';
import { apps } from '../constants/apps';
import { dependencyTypes } from '../constants/dependencyTypes';
import { elementCategories } from '../constants/elementCategories';
import { filterOperators } from '../constants/filters';
import { numberFormats } from '../constants/formats';
import { notificationTriggers, notificationUiTypes } from '../constants/notifications';
import { recurrence } from '../constants/recurrence';
import { roles } from '../constants/roles';
import { triggerTypes } from '../constants/webhooks';
import { englishTexts } from './englishText';
import { evaluatePlaceholder } from './evaluatePlaceholder';

// Keys reach the table by two routes, and each needs its own search: some stand complete inside a
// constant, others are put together from a prefix and a name and so appear nowhere as a whole
// string.
test('has a text for every key that a constant carries or that is formed from one', () => {
  // Only constants listed here are searched for complete keys, so a new constant that carries text
  // keys has to be added to be covered.
  const tables = [
    listAddons,
    userAddons,
    tableViewAggregations,
    tableViewNumberAggregations,
    apps,
    dependencyTypes,
    filterOperators,
    numberFormats,
    notificationTriggers,
    notificationUiTypes,
    roles,
  ];
  // Serialising puts every string in double quotes at whatever depth it sits, so one pattern finds
  // the keys without knowing each table's shape. The lookarounds demand that the whole quoted
  // string fits, and at least one dot is required: "NUMBER_FORMATS.DECIMAL" is taken, a plain
  // "DECIMAL" is not. A key without a dot therefore goes unchecked here. Values that JSON drops,
  // such as functions, are not searched either.
  const carried = JSON.stringify(tables).match(/(?<=")[A-Z\d_]+(\.[A-Z\d_]+)+(?=")/g)!;
  // These templates repeat the way the keys are composed and must follow any change to it. A
  // category named `text`, for instance, would give `ELEMENTCATEGORIES.TEXT`; trigger names and
  // frequencies are inserted as they are, without a change of case.
  const formed = [
    ...elementCategories.map(({ name }) => `ELEMENTCATEGORIES.${name.toUpperCase()}`),
    ...Object.keys(triggerTypes).map(name => `TRIGGER_TYPES.${name}`),
    ...Object.values(recurrence.frequencies).map(({ frequency }) => `RECURRENCE.RULE_TO_TEXT.${frequency}_INTERVAL`),
  ];
  // `in` asks only whether the row exists, so a row with an empty text would still pass.
  expect([...carried, ...formed].filter(key => !(key in englishTexts))).toEqual([]);
});

// Covers placeholders that hold an expression, such as a comparison with a choice between two
// wordings, as well as those that hold a single name.
test('holds no placeholder that cannot be filled', () => {
  // The lazy match stops at the first closing braces, so two placeholders in one text yield two
  // expressions, and the `s` flag lets an expression run over a line break. A text without
  // placeholders yields null, which becomes an empty list.
  const unfillable = Object.values(englishTexts)
    .flatMap(text => text.match(/(?<=\{\{).*?(?=\}\})/gs) ?? [])
    .filter(expression => {
      // Every word in the expression gets the value 2, including words inside string literals and
      // numbers. Those surplus entries spare the test from parsing the expression to find out
      // which words are really names. An expression without a single word would make `match`
      // return null and the test throw.
      const values = Object.fromEntries(expression.match(/\w+/g)!.map(name => [name, 2]));
      // With a value on offer for each word, `undefined` can no longer be put down to a missing
      // value, so it points to the expression itself.
      return evaluatePlaceholder(expression, values) === undefined;
    });
  expect(unfillable).toEqual([]);
});
