-- The sign-in gives the soul stones of another hero in each month.
local heroes = { 8010, 8018, 8017, 8012, 8022, 8008, 8026, 8011, 8019, 8014, 8009, 8013 }

function stoneOfMonth(month) return 40000 + heroes[month] end
