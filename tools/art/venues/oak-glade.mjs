// The twelve decorations of the glade, from back to front. Each brings a light of its own, so that the night grows warmer with every task.
import {seed,blur,rnd,times,each,sin,cos,lerp,pt,lit,haze,M,G,lin,rad,DOWN,body,round,path,line,oval,at,clip,stamp,poly,curve,sag,trace,scatter,blob,heart,ring,tube,drum,rock,leaf,weeds,vine,litter,blossom,rose,petals,cloth,bow,glow,fade,lantern,ripple,tuft} from './shapes.mjs';
import {head,hand,arm,clasped,skirt,hemmed,bodice} from './people.mjs';
import {NIGHT,X,Y,GIRTH,MOSS,BARK,SLATE,BELL,WATER,shade,pool,fern,bluebells} from './oak-glade-ground.mjs';
export {scenery} from './oak-glade-ground.mjs';
const HONEY=['#FFF0B0','#F8BC58','#C47838','#703824'], OLD=['#D8BC8C','#A88468','#745060','#402C48'], BERRY=['#FF9CA0','#D8446C','#902458','#541440'], TEAL=['#90E4D0','#38A49C','#206478','#143850'],
  HOLE='#281C3C', DRY=haze(G.dry,.3,NIGHT), FLAME=rad(['#FFFFF0','#FFE070','#FF9C38'],[.5,.6,.65]);
// Enlarges drawings k times about (x, y), and moves that point to (u, v).
const larger=(x,y,k,parts,u=x,v=y)=>{const grown=draw=>()=>at(u,v,k,at(-x,-y,1,draw()));return Object.fromEntries(Object.entries(parts).map(([name,draw])=>[name,Array.isArray(draw)?draw.map(grown):grown(draw)]))};
const box=(x,y,w,h,fill,edge,k=2)=>path(`M${pt([x,y])}h${w}v${h}h${-w}Z`,fill,edge,k);
const arch=(x,y,r,h)=>`M${x-r} ${y}v${r-h}a${r} ${r} 0 0 1 ${2*r} 0V${y}Z`;
const star=(x,y,r,m=M.gold)=>path(poly(times(10,i=>[x+sin(i*36)*r*(i%2?.5:1),y-cos(i*36)*r*(i%2?.5:1)])),body(m),m[3],1.5);
const candle=(x,y,k=1)=>stamp('candle',()=>glow(0,-28,40,'#FFD060',.7)+drum(0,0,6.5,19,['#FFFFF0','#FFF0C0','#F0B870','#A86838'])+path('M0-40Q10-24 0-21Q-10-24 0-40Z',FLAME),x,y,k);
const jar=(x,y,k=1)=>stamp('jar',()=>glow(0,20,56,'#FFD060',.75)+path('M-8 4Q-15 8-14 32Q0 40 14 32Q15 8 8 4Z',FLAME,HONEY[3],1.8)+box(-9,0,18,6,HONEY[2],HONEY[3],1.5)+line('M-9 13v14','#FFFFFF',2.5,.8),x,y,k);
const weed=(x,y,k=.85)=>weeds(x,y,k,DRY,1);
const flowers=(f,k,r)=>each(k*3,(i,t)=>leaf(...f(t),r*rnd(1.4,2),i*137.5,MOSS,rnd(.6,.95)))+each(k,(i,t)=>{const [x,y]=f(t);return i%3==1?blossom(x,y+rnd(-4,4),r*.85,BELL):rose(x,y+rnd(-3,3),r*rnd(.85,1.1),i%3?M.gold:M.cream)});
const stump=(x,y,r,h,top=HONEY)=>drum(x,y,r,h,BARK,top)+each([.7,.42,.16],k=>oval(x,y-h,r*k,r*k*.44,'none',top[2],1.3));

// ---------- Ivy's wagon
const wheel=(x,y,m)=>tube(each(4,i=>`M${pt([x+28*cos(i*45),y+30*sin(i*45)])}L${pt([x-28*cos(i*45),y-30*sin(i*45)])}`),2.5,m)+oval(x,y,29,31,'none',m[3],10)+oval(x,y,29,31,'none',m[1],6)+oval(x,y,7,7,m[0],m[3],2);
const van=old=>{const wall=old?OLD:BERRY,roof=old?haze(OLD,.3,MOSS[2]):TEAL,trim=old?OLD:M.gold,pane=old?HOLE:FLAME;
  return shade(300,872,140,26)+(old?'':pool(350,890,150))+at(300,860,1,wheel(62,-22,OLD)+box(-62,-226,15,50,round(SLATE),SLATE[3])+box(-67,-232,25,9,SLATE[1],SLATE[3])
    +path('M20-26L-104-44-114-140 10-128Z',lin([wall[1],wall[2]]),wall[3],3)+line(each(7,i=>`M${-92+i*16} ${-44+i*2.3}l-9-90`),wall[3],1.4,.5)+tube('M-104-46L20-28',6,trim)
    +path('M20-26L108-38 118-134C112-212 14-212 10-128Z',body(wall),wall[3],3)+path('M6-122L-122-136C-122-184-96-204-64-206L62-198C28-194 8-166 6-122Z',body(roof),roof[3],3)+line('M-90-134q2-54 50-70M-58-130q2-56 50-72M-26-126q2-58 50-74',roof[2],2.5)
    +tube('M6-122C8-218 120-218 123-132',8,trim)+path(arch(65,-33,23,108),body(roof),trim[3],2.5)+path(arch(65,-88,16,45),pane,trim[3],2)+(old?tube('M38-110L94-76M40-62L92-70',7,OLD)+path(blob(-56,-166,26,14,7,.3),HOLE):star(65,-165,12)+path(heart(65,-62,8),M.gold[1])+glow(65,-108,64,'#FFD060',.5))
    +path(arch(-46,-70,21,48),pane,trim[1],4)+line('M-46-70v-46M-66-92h40',trim[3],2)+(old?'':glow(-46,-92,60,'#FFD060',.5)+flowers(t=>[lerp(-70,-22,t),-66+t*6],4,8)+jar(132,-136,.7))
    +tube('M46-28L62 22M88-34L106 14',4,old?OLD:HONEY)+tube(old?'M56 6l20 4':'M50-14l42-6M57 6l43-7',6,old?OLD:HONEY)+(old?'':wheel(-78,-24,trim))+wheel(-6,-10,trim),old?-6:0)+(old?at(214,872,[1,.45],wheel(0,0,OLD))+weed(250,884)+weed(400,880):'')};
const books=(x,y,k)=>each(k,i=>{const m=[TEAL,BERRY,BELL,M.gold][i%4],u=x+rnd(-4,4);return box(u-21,y-11-i*11,42,11,m[1],m[3],1.6)+box(u-13,y-8-i*11,33,5,'#FFF4D8')});
const wagon={before:()=>van(1), van:()=>van(0), books:()=>books(436,880,4)+candle(436,836,.8)+books(206,884,2)};

// ---------- the spring
const BANK=curve([[50,1030],[120,972],[260,958],[386,990],[400,1056],[300,1104],[140,1100]],true);
const water=old=>{seed(21);return (old?line(BANK,OLD[3],30,.55)+line(BANK,OLD[2],17,.8):'')+path(BANK,old?lin(['#1C2C5C','#2C5C88','#5C98A8'],DOWN):lin([WATER[2],WATER[1],'#58C4E4'],DOWN),MOSS[0],6)+clip(BANK,at(0,9,1,line(BANK,NIGHT,16,.35))
    +(old?each(scatter(7,230,1036,140,46),p=>path(blob(...p,rnd(18,32),9),DRY[2],DRY[1],1.5))+line('M96 1066h54M300 1078h46M236 994h60M180 1084h30','#A8D0DC',3.5,.6)+litter(14,230,1036,140,46):pool(226,1030,130,.7,'#E0F8FF')+each([[6,22,4],[-8,46,7],[5,64,10],[-3,70,12],[10,54,9],[-12,34,6],[2,18,4]],([x,w,h],i)=>fade(.95-Math.abs(i-3)*.13,path(`M${226+x-w/2} ${998+i*11}q${w/2} ${-h} ${w} 0q${-w/2} ${h} ${-w} 0Z`,'#FFF9D8')))+ripple(120,1050,30)+ripple(330,1020,28)))
  +each([[190,1112],[250,1116],[290,1112],[230,962],[290,966],[56,1060]],p=>tuft(...p,26,old?DRY[2]:MOSS[3],7))
  +each([[70,990,24],[116,966,27],[168,958,17],[350,968,20],[394,1000,17],[380,1084,21],[338,1102,15],[84,1082,20],[122,1104,14]],r=>rock(...r,old?OLD:SLATE))};
const lily=(x,y)=>oval(x,y+3,27,11,MOSS[3],MOSS[1],2)+each([-70,70,-38,38,0],a=>at(x,y+3,1,path('M0 0Q-13-14 0-26Q13-14 0 0Z',body(M.blush),M.blush[3],1.3),a))+candle(x,y+2,.62);
const spring={before:()=>water(1)+tube('M130 1050L290 1010M220 1028l34 26M180 1036l10-34',8,OLD)+weed(60,1050), water:()=>water(0)+fern(44,1046,.7)+bluebells(400,1040,.9), lilies:()=>lily(136,1022)+lily(312,1056)+lily(190,1076)+lily(318,1000)};

// ---------- the balcony in the fork, and the stair that winds up to it
const R=ring(X,Y), HIGH=424, WIDE=172, OUT=198, STEPS=34, turn=i=>-58+i*14.6, rise=i=>(i+1)*HIGH/STEPS;
const besideTrunk=s=>clip(`M300 300H${X-GIRTH}V1300H300ZM${X+GIRTH} 300H1000V1300H${X+GIRTH}Z`,s);
const rim=(r,a,b,h)=>trace(t=>R(r,lerp(a,b,t),h),14);
const railing=(a,b,m)=>{const k=Math.round((b-a)/11);return tube(each(k+1,(_,t)=>`M${pt(R(WIDE-5,lerp(a,b,t),HIGH))}v-44`),4,m)+tube(curve(rim(WIDE-5,a,b,HIGH+46)),7,m)+each([a,b],e=>oval(...R(WIDE-5,e,HIGH+54),7,7,body(m),m[3],2))};
const boards=(m,keep=()=>true)=>{const plank=i=>{const a=i*12;return keep(i)?path(poly([R(WIDE,a,HIGH),R(WIDE,a+12,HIGH),R(WIDE,a+12,HIGH-15),R(WIDE,a,HIGH-15)]),m[2],m[3],2)+path(poly([R(GIRTH,a,HIGH),R(WIDE,a,HIGH),R(WIDE,a+12,HIGH),R(GIRTH,a+12,HIGH)]),lit(m,.72-.2*sin(a)+i%2*.1),m[3],1.6):''};
  return tube(each([-80,-40,0,40,80],a=>poly([R(GIRTH,a,HIGH-76),R(WIDE-16,a,HIGH-12)],'')),8,m)+besideTrunk(each(14,i=>plank(i+8)))+each([7,22,6,23,5,24,4,25,3,26,2,27,1,28,0,29],plank)};
const balcony={before:()=>boards(OLD,i=>i%5<2||i==27)+railing(-96,-60,OLD)+path(arch(X,692,40,128),HOLE,BARK[3],5), deck:()=>boards(BERRY),
  door:()=>glow(X,620,170,'#FFC050',.6)+path(arch(X,698,50,146),body(HONEY),HONEY[3],3)+path(arch(X,698,39,135),FLAME,HONEY[3],2)+line(`M${X} 698V564M${X-39} 620h78M${X} 620l-28-42M${X} 620l28-42`,HONEY[2],3),
  rail:()=>besideTrunk(railing(95,150,M.cream)+railing(-150,-95,M.cream))+railing(-95,-36,M.cream)};
const flight=old=>{const m=old?OLD:HONEY,there=i=>!old||(i<7?i!=3:i%4==1||i>21&&i<25),post=i=>R(OUT-6,turn(i+.5),rise(i));
  const step=i=>{const a=turn(i),b=turn(i+1),h=rise(i),side=(p,q,c)=>path(poly([R(...p,h),R(...q,h),R(...q,h-14),R(...p,h-14)]),c,m[3],1.8),far=cos(a+7)<0;
    return !there(i)?'':side([GIRTH,b],[OUT,b],m[2])+side([GIRTH,a],[OUT,a],m[2])+(far?'':side([OUT,a],[OUT,b],lit(m,.3)))+path(poly([R(GIRTH,a,h),R(OUT,a,h),R(OUT,b,h),R(GIRTH,b,h)]),lit(m,far?.45:.78+i%2*.12),m[3],1.8)};
  const rail=(i,j)=>old?each(j-i+1,n=>there(i+n)&&n%2?tube(`M${pt(post(i+n))}l${n%3*7-7}-38`,4,m):''):tube(curve(times(j-i+1,n=>R(OUT,turn(i+n+.5),rise(i+n)-16))),9,BERRY)
    +tube(each(j-i+1,n=>`M${pt(post(i+n))}v-44`),4,m)+tube(curve(times(j-i+1,n=>R(OUT-6,turn(i+n+.5),rise(i+n)+46))),7,m);
  const run=(i,j)=>each(times(j-i+1,n=>i+n).sort((p,q)=>cos(turn(p+.5))-cos(turn(q+.5))),step);
  return {far:besideTrunk(rail(9,22)+run(10,21)), low:run(0,9)+rail(2,9), high:run(22,STEPS-1)+rail(22,STEPS-1)}};
const stair={before:()=>{const s=flight(1);return s.far+s.low+s.high+tube('M800 1170l70-16M826 1150l56 30',11,OLD)+weed(560,1160)+weed(760,1176)},
  low:()=>pool(X-30,Y+90,300)+glow(X,950,170,'#FFC050',.4)+flight(0).far+flight(0).low, high:()=>flight(0).high,
  lamps:()=>each([2,5,8,22,25,31],i=>{const [x,y]=R(OUT-6,turn(i+.5),rise(i)+80);return jar(x,y,.85)})};

// ---------- the swing, and the lanterns in the crown
const swing={before:()=>tube('M934 622V890M1016 604V740l-6 24',3,OLD)+tube('M934 884l34 78',12,OLD)+weed(980,1030),
  moon:()=>tube('M930 622V858M1026 600V910',3.5,HONEY)+vine(t=>[930,630+t*190],13,MOSS,14)+vine(t=>[1026,610+t*254],15,MOSS,14)+glow(966,920,140,'#FFE080',.6)
    +path('M962 836C868 850 872 990 972 990Q1030 988 1046 924C1016 962 944 960 934 906Q930 864 962 836Z',lin(['#FFFFF0','#FFE488','#F0A840']),HONEY[3],3)+line('M906 904q7 7 14 1M918 934q9 9 19 4',HONEY[3],2.5)+oval(908,921,7,5,'#FFB088')
    +path(blob(984,942,30,13,6,.08),body(BERRY),BERRY[3],2)+flowers(t=>[lerp(1000,1040,t),lerp(978,934,t*t)],4,10)+each([[950,1016],[994,1024]],([x,y])=>line(`M${x} 988V${y}`,HONEY[0],1.5)+star(x,y,11))};
const string=(a,b,drop,k)=>{const f=sag(a,b,drop);return line(curve(trace(f)),HONEY[1],2)+each(k,(_,t)=>glow(...f(t),18,'#FFE080',.9)+oval(...f(t),4,4,'#FFFCE0'))};
const hung=list=>each(list,([x,y,l,r],i)=>line(`M${x} ${y}v${l}`,HONEY[1],2)+glow(x,y+l+r*1.5,r*4.5,'#FFC050',.5)+(r<18?star(x,y+l+r,r+3):lantern(x,y+l,r,[M.gold,M.peach][i%2])));
const lanterns={before:()=>line('M400 410q20 90 60 130M800 420q50 90 110 40',OLD[1],2.5)+each([[460,540,20],[850,470,-14]],([x,y,a])=>at(x,y,1,path('M-7 0Q-26 14-16 36L-6 28 2 40 16 32Q24 12 7 0Z',body(OLD),OLD[3],2),a)),
  strings:()=>string([366,350],[620,360],60,10)+string([620,360],[900,350],64,11)+string([900,350],[1070,380],40,7)+string([470,280],[760,250],50,10)+string([760,250],[1050,280],56,10),
  left:()=>hung([[400,420,70,25],[440,410,170,15],[530,420,30,21],[484,496,44,13]]), right:()=>hung([[800,420,26,21],[868,400,110,26],[836,440,150,13],[976,420,110,22]])};

// ---------- the way
const ROUNDS=[[498,1182,40],[474,1226,43],[488,1274,45],[514,1324,47],[516,1378,49],[494,1434,51],[464,1492,53]];
const way={before:()=>each(ROUNDS,([x,y,r],i)=>i%3==1?weed(x,y)+litter(6,x,y,44,16):stump(x+rnd(-12,12),y,r*.8,6,OLD)+line(`M${x-8} ${y-18}l8 10-6 12`,OLD[3],2.5)),
  rounds:()=>each(ROUNDS,([x,y,r])=>shade(x,y,r)+stump(x,y,r,9)), candles:()=>each([[414,1206],[556,1244],[432,1330],[590,1350],[416,1424],[566,1474]],([x,y])=>pool(x,y,70)+candle(x,y,1.15)+candle(x+15,y+7,.8))};

// ---------- Noor's hives
const skep=(x,y,k,old,a=0)=>{const m=old?OLD:HONEY;return at(x,y,k,each([[12,76],[25,65],[34,52],[39,38],[42,24],[42,10]],([r,h])=>path(`M${-r} ${-h}q0-12 ${r} -12t${r} 12v5q0 11 ${-r} 11t${-r} -11Z`,round(m),m[3],2))+path(arch(0,5,10,22),old?HOLE:FLAME,m[3],2)+(old?path(blob(14,-46,13,9),HOLE):''),a)};
const bee=(x,y,d)=>at(x,y,[d,1],oval(-3,-9,5,7,'#F0F4FF',SLATE[2],1)+oval(4,-9,4,6,'#F0F4FF',SLATE[2],1)+oval(0,0,11,7.5,M.gold[1],HOLE,1.5)+line('M-4-6V6M2-6V6',HOLE,3)+oval(7,-1,1.3,1.3,HOLE));
const hives={before:()=>shade(950,1262,110,22)+tube('M870 1262v-36M858 1222L1040 1266',12,OLD)+skep(900,1222,.85,1,12)+skep(990,1250,.85,1,78)+weed(930,1276)+weed(1050,1280),
  bench:()=>pool(950,1266,170)+shade(950,1264,110,20)+stump(880,1262,19,34)+stump(1024,1270,19,34)+path('M850 1204L1062 1214 1056 1240 840 1230Z',HONEY[1],HONEY[3])+path('M840 1230L1056 1240v11L840 1241Z',HONEY[2],HONEY[3]),
  skeps:()=>glow(950,1180,130,'#FFC050',.4)+skep(952,1212,1.15)+skep(880,1220,.82)+skep(1024,1228,.82)+each([926,960],(x,i)=>jar(x,1252+i*6,.8))+bluebells(846,1282,1)+bluebells(1054,1294,1), bees:()=>bee(900,1118,1)+bee(1014,1124,-1)+bee(822,1190,1)};

// ---------- the honey cake on its stump
const tier=(x,y,r,h)=>drum(x,y,r,h,M.cream,HONEY)+path(curve(times(15,(i,t)=>ring(x,y)(r,lerp(-90,90,t),h-(i%2?rnd(11,19):4))))+`A${r} ${r*.44} 0 1 0 ${x-r} ${y-h+3}Z`,body(M.gold),M.gold[2],1.5);
const cake={before:()=>shade(270,1286,74)+tube('M220 1280l-26 14M316 1284l30 12M262 1296l-8 18',14,OLD)+drum(270,1280,62,44,OLD)+oval(268,1237,40,16,HOLE)
  +path('M290 1262l4-40 10 10 12-36 8 26 8 14v30Z',body(OLD),OLD[3])+line('M226 1262v26M248 1270v28M280 1272v26M308 1268v24',OLD[3],2,.6)+path(blob(228,1248,22,10),MOSS[2],MOSS[1],2)+weed(214,1300)+weed(330,1296,.7),
  stump:()=>pool(270,1296,130,.35)+shade(270,1288,80)+drum(270,1282,64,40,BARK)+line(each(7,i=>`M${pt(ring(270,1282)(64,i*22-66,3))}v-24`),BARK[3],2,.6)+stump(270,1248,84,9)+fern(200,1304,.55),
  tiers:()=>glow(270,1190,120,'#FFD060',.4)+tier(270,1240,54,32)+tier(270,1206,39,29)+tier(270,1175,24,26)+bee(258,1136,1)+bee(283,1136,-1),
  flowers:()=>flowers(t=>ring(270,1242)(58,lerp(-60,60,t)),7,9)+candle(200,1244,.9)+candle(340,1244,.9)};

// ---------- the ring of toadstools
const toadstool=(x,y,k,m,a)=>at(x,y,k,(m==OLD?'':glow(0,-48,58,m[1],.5))+path('M-11 0Q-6-20-7-42H7Q7-20 12 0Q0 6-11 0Z',round(m==OLD?OLD:M.cream),m[3],2)+oval(0,-40,32,8,m[0],m[3],2)+path('M-35-42C-32-84 32-84 35-42Q0-34-35-42Z',body(m),m[3],2.2)
  +(m==OLD?'':each([[-16,-55,6],[4,-64,5],[19,-51,5],[0,-48,3.5]],([u,v,r])=>oval(u,v,r,r*.75,'#FFFFF4'))),a);
const CAPS=[[176,1376,1.15,8],[98,1400,2,-5],[250,1408,1.35,10],[48,1446,1.05,-12],[310,1450,1.05,12],[138,1468,1.25,-5],[224,1478,.95,6]], BLOOM=['#FFE0FC','#E47CDC','#9C40B0','#4C206C'], SHINE=['#E0FFFC','#60E4EC','#3094D0','#1C4488'];
const toadstools={before:()=>litter(22,180,1440,130,40)+each(CAPS,([x,y,k,a],i)=>i%2?weed(x,y,.7):toadstool(x,y,k*.6,OLD,a*4)),
  ring:()=>each(CAPS,([x,y,k])=>shade(x,y+2,26*k))+each(CAPS,([x,y,k,a],i)=>fern(x,y+3,k*.4)+toadstool(x,y,k,i%3==1?BLOOM:SHINE,a))};

// ---------- the fire at which stories are told
const FX=790, FY=1420, hearth=(m,k)=>each(k,i=>rock(...ring(FX,FY)(48,180+(i%2?1:-1)*Math.ceil(i/2)*36),14,m));
const log=(x,y,d,m)=>shade(x,y+14,62,16)+at(x,y,[d,1],tube('M-40 12L40-16',32,m==OLD?OLD:BARK)+line('M-20-2l46-16M-14 12l50-17',BARK[3],2,.5)+oval(-44,13,14,17,m[0],m[3],2)+oval(-44,13,6,8,'none',m[2],1.5));
const flame=n=>()=>at(FX,FY,1,each([['#FF7838',1],['#FFC840',.72],['#FFFCD8',.4]],([c,k])=>each([-17,17,0],(x,i)=>{const h=k*((x?54:86)+11*sin(n*60+i*130)),s=8*cos(n*60+i*100),u=x*k;return path(`M${pt([u-13*k,0])}Q${pt([u-26*k,-h*.4])} ${pt([u+s,-h])}Q${pt([u+26*k,-h*.4])} ${pt([u+13*k,0])}Z`,c)})));
const fire={before:()=>oval(FX,FY,44,19,OLD[3])+hearth(OLD,7)+log(892,1424,-1,OLD)+weed(FX,FY+6)+weed(700,1440)+litter(10,820,1440,120,30),
  seats:()=>pool(FX,FY,220,.7,'#FFE070')+log(686,1404,1,HONEY)+log(898,1412,-1,HONEY)+each([[678,1388,BERRY,-18],[710,1377,TEAL,-18],[882,1386,BELL,18],[916,1398,BERRY,18]],([x,y,m,a])=>at(x,y,1,path('M-19-10Q0-17 19-10Q23 0 19 9Q0 14-19 9Q-23 0-19-10Z',body(m),m[3],2)+oval(0,-1,2.5,2,M.gold[1]),a))+books(700,1458,2),
  stones:()=>oval(FX,FY,44,19,'#A83C2C')+hearth(M.stone,10)+tube(`M${FX-28} ${FY+6}l52-14M${FX+28} ${FY+7}l-52-14`,9,BARK)+glow(FX,FY-36,120,'#FFB040',.6), flames:times(6,flame)};

// ---------- the vows
const FAIR=['#FFF0E0','#FCD8C0','#E8AC98','#A06058'], BROWN=['#E8B080','#CC8C58','#A46440','#603420'], HONEYED=['#FFFCE8','#FFE498','#ECAC50','#985424'];
// Ivy, tall, in a cape of stars; Noor, round, in a dress of honeycombs.
const ivy=()=>path('M-7-107C-24-106-27-84-33-56Q-40-26-46-2Q-38 7-30 3Q-20 11-8 6H8Q20 11 30 3Q38 7 46-2Q40-26 33-56C27-84 24-106 7-107Z',lin([TEAL[1],TEAL[2],TEAL[3]],DOWN),TEAL[3],1.7)+line('M-30-52Q-36-20-39-1M30-52Q36-20 39-1',TEAL[0],1.4,.5)+line('M-45-4Q-38 4-30 0M45-4Q38 4 30 0',M.gold[1],2)
  +skirt(72,33,M.white,{waist:10,pleats:6})+hemmed(72,33,6,(x,y,i)=>star(x,y-i%2*9,3.6,M.gold),{waist:10,at:.84})
  +bodice(72,M.white,FAIR,{b:12.6,waist:10,high:true,sash:TEAL})+arm([[13,-97],[26,-86],[36,-66]],FAIR)+arm([[-13,-97],[-26,-80],[-8,-66]],FAIR)+hand(-6,-55,FAIR,20)+flowers(t=>[-6+lerp(-8,8,t),-66],3,7)+head('oak-glade','ivy',0,-108,6);
const noor=()=>skirt(60,44,HONEYED,{waist:13.5,pleats:7,hem:M.gold})+hemmed(60,44,9,(x,y,i)=>path(`M${x-4} ${y-2.4}l4-2.4 4 2.4v4.8l-4 2.4-4-2.4Z`,lit(M.gold,i%2?.8:.55),M.gold[3],.9),{waist:13.5,at:.78})+bodice(60,HONEYED,BROWN,{b:16,waist:13.5,sash:BERRY})
  +arm([[-15,-84],[-27,-76],[-34,-66]],BROWN,'',11)+arm([[15,-84],[29,-70],[9,-57]],BROWN,'',11)+hand(6,-44,BROWN,-20)+flowers(t=>[6+lerp(-8,8,t),-56],3,7)+head('oak-glade','noor',0,-94,-6);
const couple=()=>blur(3,.4,oval(676,716,78,10,'#1C1448'))+at(628,714,1.05,ivy())+at(709,714,1.05,noor())+clasped(669,645,FAIR,BROWN);
const bower=t=>[X-124*cos(t*180),600-122*sin(t*180)];
const drape=d=>{const x=X+d*122;return cloth([[X+d*70,500],[x+d*2,560],[x+d*8,630],[x+d*12,694]],[[X+d*8,480],[x-d*34,556],[x-d*6,630],[x-d*20,700]],M.lilac)+bow(x,630,.8,M.gold)};
// Last year's wreath around the door, with cobwebs.
const withered=()=>{const f=t=>[X-74*cos(t*180),606-76*sin(t*180)],web=(x,y,d)=>at(x,y,[d,1],line(each([4,26,48,70,88],a=>`M0 0L${pt([cos(a)*58,sin(a)*58])}`)+each([18,34,50],r=>curve([4,26,48,70,88].map((a,i)=>[cos(a)*r*(i%2?.9:1),sin(a)*r*(i%2?.9:1)]))),'#D8D4F8',1.6,.75));
  return tube(curve(trace(f,12)),6,OLD)+each(44,(i,t)=>leaf(...f(t),rnd(13,22),i*137.5,DRY,rnd(.25,.75)))+each(5,(_,t)=>{const [x,y]=f(.1+t*.8);return tube(`M${pt([x,y])}q-3 12 1 20`,2,OLD)+oval(x+1,y+23,7,6,body(haze(M.faded,.2,NIGHT)),M.faded[3],1.5)})
    +web(X-64,552,1)+web(X+64,552,-1)+line(`M${X+22} 530V588`,'#D8D4F8',1.4,.8)+line(each([-1,1],d=>each(3,i=>`M${X+22} ${592+i*3}q${d*9} ${-8+i*4} ${d*13} ${2+i*5}`)),HOLE,1.8)+oval(X+22,594,6,7,HOLE,SLATE[2],1.2)
    +bow(X,526,1.5,M.faded)};
const vows={before:withered,drapes:()=>path(arch(X,690,100,200),rad([[0,'#FFF0B0'],[.3,'#FFC468'],[.62,'#D8607C'],[1,'#5C2C7C']],[X,598,128],true))+each([-60,-30,0,30,60],x=>line(`M${X+x} ${498+x*x*.012}V${546+x*x*.006+(x%60?22:0)}`,HONEY[0],1.3)+star(X+x,552+x*x*.006+(x%60?22:0),7))+drape(-1)+drape(1), bower:()=>flowers(bower,17,14)+glow(X,462,60)+star(X,458,21),
  garlands:()=>each([[2,5],[5,8],[22,25],[25,28],[28,31]],([i,j])=>flowers(t=>R(OUT+2,turn(lerp(i,j,t)+.5),rise(lerp(i,j,t))-4-16*sin(t*180)),7,10))+petals(26,500,1210,70,50,[M.cream,M.gold,M.lilac]), couple};

export const decorations={wagon:larger(300,872,1.12,wagon),spring,swing,lanterns,balcony,stair,vows,path:way,
  hives:larger(950,1262,1.14,hives,940,1246),cake:larger(270,1290,1.24,cake,256,1280),toadstools,fire:larger(FX,FY,1.38,fire,826,FY)};
export const stack=['back',...Object.keys(decorations),'front'];
export const icons={wagon:[140,592,324],spring:[50,850,360],swing:[840,800,250],lanterns:[740,370,280],balcony:[480,470,380],stair:[440,730,460],vows:[510,430,320,'balcony'],
  path:[360,1200,290],hives:[800,1044,282],cake:[121,1070,270],toadstools:[8,1196,344],fire:[686,1244,280]};
export const cover=[150,420];
export const portrait={box:[556,510,226,232],draw:couple};
